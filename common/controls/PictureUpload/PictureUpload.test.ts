/*
 * Mounts the control with a form that follows its two models, and lets each test decide when and
 * how an upload ends. The tests pick, remove and answer in awkward orders to check that the form
 * matches the visible picture whatever arrives late.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, reactive, ref } from 'vue'
import { controlTexts } from '#common/i18n/controlTexts'
import { shellKey } from '#common/shell'
import PictureUpload from './PictureUpload.vue'

function show() {
  const form = reactive({ logo: '', uploading: false })
  // Holds the `resolve` function of each upload under its file's name, so that uploads can be
  // finished in any order. A name that is absent was never uploaded.
  const answers: Record<string, (address?: string) => void> = {}
  const page = mount(
    () =>
      h(PictureUpload, {
        modelValue: form.logo,
        uploading: form.uploading,
        'onUpdate:modelValue': (logo) => (form.logo = logo),
        'onUpdate:uploading': (uploading) => (form.uploading = !!uploading),
        check: ({ name }) => name !== 'huge',
        upload: ({ name }) => new Promise((resolve) => (answers[name] = resolve)),
      }),
    { global: { provide: { [shellKey]: { texts: ref(controlTexts('en')) } } } },
  )
  async function pick(name: string) {
    const input = page.get('input')
    // A script can't put a plain array into an input's `files`, so the property is redefined on
    // the element. It must be `configurable`, or the second pick in a test would throw.
    Object.defineProperty(input.element, 'files', { value: [new File([], name)], configurable: true })
    await input.trigger('change')
    await flushPromises()
  }
  // Leaving out `address` resolves the upload with undefined, which the control treats as a
  // failure.
  async function answer(name: string, address?: string) {
    answers[name](address)
    await flushPromises()
  }
  return { page, form, answers, pick, answer, remove: () => page.get('button').trigger('click') }
}

it('sets the model to the address of the visible picture, never of an earlier one', async () => {
  const { page, form, pick, answer, remove } = show()
  await pick('old')
  await remove()
  await pick('new')
  await answer('old', '/old.png')
  // The answer for "old" must neither fill `logo` nor end `uploading`, since "new" is still on its
  // way.
  expect(form).toEqual({ logo: '', uploading: true })
  await answer('new', '/new.png')
  expect([form, page.get('img').attributes('src')]).toEqual([{ logo: '/new.png', uploading: false }, '/new.png'])
  await remove()
  await pick('removed')
  await remove()
  // This picture was removed during its upload, so the late address must not bring it back.
  await answer('removed', '/removed.png')
  expect([form, page.find('img').exists()]).toEqual([{ logo: '', uploading: false }, false])
})

it('doesn’t upload a refused file, shows a failed upload, and lets the user pick another picture', async () => {
  const { page, form, answers, pick, answer } = show()
  await pick('huge')
  expect(answers).toEqual({})
  await pick('lost')
  await answer('lost')
  expect([form, page.text()]).toEqual([{ logo: '', uploading: false }, 'Upload failed'])
  await pick('next')
  await answer('next', '/next.png')
  expect(form.logo).toBe('/next.png')
})
