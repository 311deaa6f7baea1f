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
    // The answer is 1 if neither follows the other, 2 if the other person follows the user, 3 if the user follows the
    // other person, and 4 if both follow each other.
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
