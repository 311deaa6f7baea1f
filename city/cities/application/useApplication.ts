import { computed, reactive, ref, watch } from 'vue'
import {
  askUser,
  listOf,
  rowsOf,
  toast,
  useAction,
  useLeavePage,
  useRecord,
  useShell,
  type Attempt,
  type Id,
} from '#common'
import { t } from '#shell/i18n'
import { router } from '#shell/navigation'
import { useNotice } from '../parts/useNotice'
import { required, useRules } from '../parts/useRules'
import { city_mediaTypes, cityPage, CityStatus, EVERY_CITY, navigation_list } from '../requests'
import { applicationOf, isEmail, mediaRows, profileRules, snapshotOf } from './form'
import {
  chain_list,
  city_commit,
  city_getCity,
  city_save,
  language_list,
  type ChainOption,
  type CityApplication,
} from './requests'

/** The state and the actions of the application form. Without a `cityId`, it creates a new application. */
export function useApplication(cityId: string) {
  const { texts } = useShell()
  const leavePage = useLeavePage()
  const { notice, withNotice } = useNotice()

  const saved = useRecord(() => city_getCity({ cityId }))
  const chains = useRecord(() => chain_list({}))
  const types = useRecord(() => navigation_list({}))
  const mediaTypes = useRecord(() => city_mediaTypes({}))
  const languages = useRecord(() => language_list({}))

  /** The applications that the user already had when the form was opened. */
  const earlier = useRecord(() => rowsOf(cityPage(EVERY_CITY)))

  function load() {
    void (cityId ? saved : earlier).reload()
    for (const options of [chains, types, mediaTypes, languages]) void options.reload()
  }
  load()

  const form = ref(applicationOf())
  watch(saved.record, (city) => (form.value = applicationOf(city)))
  /**
   * Whether the application to edit is loaded. Without the application's id, sending the form would create a second
   * application.
   */
  const isReady = computed(() => !cityId || Boolean(saved.record.value?.id))
  const uploading = ref(false)

  const typedLinks = reactive<Record<string, string>>({})
  const media = computed(() =>
    mediaRows(mediaTypes.record.value ?? [], listOf(saved.record.value?.mediaList), typedLinks),
  )

  const isTicked = ({ chainCode }: ChainOption) => form.value.chainCodeList.includes(chainCode)

  function toggleChain(tapped: ChainOption) {
    const ticked = listOf(chains.record.value).filter((chain) => isTicked(chain) !== (chain === tapped))
    form.value.chainCodeList = ticked.map(({ chainCode }) => chainCode)
  }

  /** The names under which this application has been stored, including attempts whose reply was lost. */
  const storedNames = new Set<string>()

  const rules = useRules(() => ({
    ...profileRules(form.value, saved.record.value?.cityName, ...storedNames),
    chains: [form.value.chainCodeList.join(), required('cityApply.QXZZL')],
    itemType: [String(form.value.itemType), required('cityApply.QXZLX')],
    email: [form.value.email, (email) => !isEmail(email) && 'cityApply.QSRZQDEYX'],
  }))

  const confirmSubmission = () =>
    askUser({
      title: t('cityApply.QRTJSQ'),
      message: t('cityApply.TJHNNY'),
      no: t('record.cancel'),
      yes: t('record.confrim'),
    })

  const openDetail = (id: Id) => router.replace({ path: '/city/apply/detail', query: { id } })

  /**
   * Returns whether the application with this id was created after the form was opened. Undefined if unknown: the
   * application may then be an older one, which must not be overwritten.
   */
  const isNew = (id: Id) => earlier.record.value?.every((one) => String(one.id) !== String(id))

  /**
   * Checks whether the server has stored an earlier attempt whose reply was lost. If so, the form continues with the
   * stored application or, if that application is already in review, the page with its details opens.
   */
  async function isNotInReview({ order, wait }: Attempt<{ terms: { body: CityApplication } }>) {
    if (!storedNames.size) return true
    const { body } = order.terms
    const stored = (await wait(rowsOf(cityPage(EVERY_CITY)))).find(({ id, cityName, cityStatus }) =>
      body.id
        ? String(id) === String(body.id)
        : isNew(id) && storedNames.has(String(cityName).trim()) && Number(cityStatus) <= CityStatus.inReview,
    )
    if (!stored) return true
    if (Number(stored.cityStatus) === CityStatus.inReview) return void (await openDetail(stored.id))
    form.value.id = stored.id
    return true
  }

  const storedText = (submits: boolean) => t(submits ? 'cityApply.TJCG' : 'cityApply.BCZC')

  const { busy, run: send } = useAction({
    take: (submits: boolean) =>
      isReady.value && {
        submits,
        // Leave out the id. The guard `isNotInReview` may set it, and that must not count as a change by the user.
        entered: { ...form.value, id: undefined, links: { ...typedLinks } },
        terms: {
          body: {
            ...snapshotOf(form.value, languages.record.value),
            itemTypeArr: [form.value.itemType],
            cityMediaList: media.value.filter(({ mediaUrl }) => mediaUrl),
          },
        },
      },
    guards: [
      isNotInReview,
      () => !uploading.value || toast(texts.value.uploading),
      () => rules.checkAll(),
      ({ order }) => !order.submits || confirmSubmission(),
    ],
    send: ({ submits, terms: { body } }) =>
      submits ? withNotice('cityApply.TJZ', city_commit(body)) : withNotice('cityApply.BCZ', city_save(body)),
    // Keep the id of the stored application. If the user has typed during the request, the page stays open, and the
    // next attempt must change this application instead of creating another.
    booked: (city, { submits, terms: { body } }) => {
      form.value.id = city?.id || body.id
      storedNames.add(body.cityName.trim())
      toast(storedText(submits))
    },
    done: (_, { order }) => {
      const { id } = form.value
      return leavePage(storedText(order.submits), id ? () => openDetail(id) : undefined)
    },
    unknown: ({ terms }) => void storedNames.add(terms.body.cityName.trim()),
  })

  return {
    saved,
    load,
    chains,
    types,
    languages,
    form,
    isReady,
    uploading,
    media,
    typedLinks,
    isTicked,
    toggleChain,
    rules,
    notice,
    busy,
    send,
  }
}
