import { computed, ref, watch, type Ref } from 'vue'
import { followPayments, readStored, toast, useRecord } from '#common'
import { t } from '#shell/i18n'
import { BRIX } from '../money'
import { canBuy, chosenOf, packagesIn } from './packages'
import { upgradeMeal, type GroupUpgradeMeals, type UpgradeMealVo } from './requests'

interface View {
  /** The packages that the sheet offers, of both coins. */
  offered: (meals: GroupUpgradeMeals) => UpgradeMealVo[] | undefined
  /** Whether a package that can't be bought is only not on sale yet, rather than reached already. */
  isAhead: (meal: UpgradeMealVo, currentLevel: number) => boolean
}

/** What a package sheet shows and has chosen. The choice is always one of the tiles, from the list last received. */
export function usePackages(visible: Ref<boolean>, { offered, isAhead }: View) {
  const meals = useRecord(() => upgradeMeal(readStored('toUid')))
  followPayments(meals)
  const coinType = ref(BRIX)
  const position = ref(0)

  watch(visible, (isShown) => {
    if (!isShown) return
    position.value = 0
    void meals.restart()
  })

  const tiles = computed(() => packagesIn(coinType.value, meals.record.value && offered(meals.record.value)))
  const chosen = computed(() => chosenOf(tiles.value, position.value))
  // Another level or coin starts from the tile that is lit, also where nobody has tapped it.
  watch(chosen, (meal) => meal && (position.value = tiles.value.indexOf(meal)))
  const currentLevel = computed(() => Number(meals.record.value?.currentGroupLevel ?? 0))

  function choose(meal: UpgradeMealVo) {
    if (canBuy(meal)) position.value = tiles.value.indexOf(meal)
    else toast(t(isAhead(meal, currentLevel.value) ? 'popupCity.GZFJJKF' : 'popupCity.NYDDCDJ'))
  }

  const chooseCoin = (coin: number) => (coinType.value = coin)

  return { meals, coinType, position, tiles, chosen, currentLevel, choose, chooseCoin }
}

export type Packages = ReturnType<typeof usePackages>
