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
import { chain_list, city_commit, city_getCity, city_save, language_list, type ChainOption } from './requests'

/** The application form: a new one, or that of `cityId`. */
export function useApplication(cityId: string) {
  const { texts } = useShell()
  const leavePage = useLeavePage()
  const { notice, saying } = useNotice()

  const saved = useRecord(() => city_getCity({ cityId }))
  const chains = useRecord(() => chain_list({}))
  const types = useRecord(() => navigation_list({}))
  const mediaTypes = useRecord(() => city_mediaTypes({}))
  const languages = useRecord(() => language_list({}))

  function load() {
    if (cityId) void saved.reload()
    for (const options of [chains, types, mediaTypes, languages]) void options.reload()
  }
  load()

  const form = ref(applicationOf())
  watch(saved.record, (city) => (form.value = applicationOf(city)))
  /** Without the record that was asked for, the form would file a second application. */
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

  const rules = useRules(() => ({
    ...profileRules(form.value, saved.record.value?.cityName),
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

  /** Names under which a new application was sent without a reply. */
  const unanswered = new Set<string>()

  /** Such an application may have been filed: then its detail opens, in place of a second one. */
  async function isNotFiled({ wait }: Attempt) {
    if (!unanswered.size) return true
    const filed = (await wait(rowsOf(cityPage(EVERY_CITY)))).find(
      ({ cityName, cityStatus }) =>
        unanswered.has(String(cityName).trim()) && Number(cityStatus) <= CityStatus.inReview,
    )
    return !filed || void (await openDetail(filed.id))
  }

  const { busy, run: send } = useAction({
    take: (submits: boolean) =>
      isReady.value && {
        submits,
        body: {
          ...snapshotOf(form.value, languages.record.value),
          itemTypeArr: [form.value.itemType],
          cityMediaList: media.value.filter(({ mediaUrl }) => mediaUrl),
        },
      },
    guards: [
      isNotFiled,
      () => !uploading.value || toast(texts.value.uploading),
      () => rules.checkAll(),
      ({ order }) => !order.submits || confirmSubmission(),
    ],
    send: ({ submits, body }) =>
      submits ? saying('cityApply.TJZ', city_commit(body)) : saying('cityApply.BCZ', city_save(body)),
    done: (city, { order }) => {
      const id = city?.id || cityId
      return leavePage(t(order.submits ? 'cityApply.TJCG' : 'cityApply.BCZC'), id ? () => openDetail(id) : undefined)
    },
    unknown: ({ body }) => cityId || unanswered.add(body.cityName.trim()),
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
