import { OrderStatus, type ListingOrder } from '../records'

/** Others see an order while it can be taken and once it is dealt; its publisher sees it always. */
export function viewOf({ orderStatus }: ListingOrder, isOwner: boolean): 'taking' | 'checking' | 'nodata' {
  if (isOwner || orderStatus === OrderStatus.dealt) return 'checking'
  return orderStatus === OrderStatus.listed ? 'taking' : 'nodata'
}
