import { OrderStatus, type ListingOrder } from '../records'

/**
 * What the page shows. The publisher always sees the order, other users only while it can be taken and once it is filled.
 */
export function viewOf({ orderStatus }: ListingOrder, isOwner: boolean): 'taking' | 'checking' | 'nodata' {
  if (isOwner || orderStatus === OrderStatus.dealt) return 'checking'
  return orderStatus === OrderStatus.listed ? 'taking' : 'nodata'
}
