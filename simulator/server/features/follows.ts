import { contacts, personOf } from '../../people'
import { endpoint, feature, refuse, type Call } from '../endpoint'
import { slice, type World } from '../world'

/** Who follows whom. The followers of Cities and the authors of articles both use it. */

/** Wallet addresses of the people whom the user follows. */
export const followed = slice('followed people', (world) =>
  world.user.isNew ? [] : [0, 1, 4].map((at) => contacts[at].address),
)

export const followsUser = (userId: string) => contacts.some(({ uid }, index) => uid === userId && index % 2 === 0)

function follow(world: World, { id }: Call<unknown>) {
  if (!followed(world).includes(id)) followed(world).push(id)
}

export default feature({
  endpoints: [
    // 1 = neither follows the other, 2 = only the other one does, 3 = only the user does, 4 = both do.
    endpoint(
      'GET',
      '/follow/get/follow/:id',
      (world, { id }) => (followed(world).includes(id) ? 3 : 1) + Number(followsUser(personOf(id).uid)),
    ),
    endpoint('POST', '/follow/:id', follow),
    endpoint('POST', '/follow/eachOther/:id', follow),
    endpoint('POST', '/follow/cancel/:id', (world, { id }) => {
      if (!followed(world).includes(id)) refuse(160031, 'You don’t follow this user')
      followed(world).splice(followed(world).indexOf(id), 1)
    }),
  ],
})
