import { contacts, personOf } from '../../people'
import { endpoint, feature, refuse, type Call } from '../endpoint'
import { slice, type World } from '../world'

/** Simulates who follows whom, for the followers of Cities and the authors of articles. */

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
    // Answers 1 if neither follows the other, 2 if only the other user follows, 3 if only this user does, 4 if both do.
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
