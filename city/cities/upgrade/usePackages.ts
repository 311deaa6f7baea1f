import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { BRIX, pageArg, toast, useSheetRecord } from '#common'
import { t } from '#shell/i18n'
import { canBuy, chosenOf, packagesIn } from './packages'
import { upgradeMeal, type GroupUpgradeMeals, type UpgradeMealVo } from './requests'

interface View {
  /** The packages that the sheet offers, of both coins. */
  offered: (meals: GroupUpgradeMeals) => UpgradeMealVo[] | undefined
  /** Whether a package that can't be bought is only not on sale yet, rather than reached already. */
  isAhead: (meal: UpgradeMealVo, currentLevel: number) => boolean
  /** What a package is called, whatever its coin: the user's choice holds for the other coin, too. */
  nameOf: (meal: UpgradeMealVo) => string
}

/** What a package sheet shows and has chosen. The choice is always one of the tiles, from the list last received. */
export function usePackages(visible: Ref<boolean>, { offered, isAhead, nameOf }: View) {
  const meals = useSheetRecord(visible, () => upgradeMeal(pageArg('toUid')))
  const coinType = ref(BRIX)
  const wanted = shallowRef<UpgradeMealVo>()

  watch(visible, (isShown) => isShown && (wanted.value = undefined))

  const tiles = computed(() => packagesIn(coinType.value, meals.record.value && offered(meals.record.value)))
  const chosen = computed(() => chosenOf(tiles.value, wanted.value, nameOf))
  const currentLevel = computed(() => Number(meals.record.value?.currentGroupLevel ?? 0))

  function choose(meal: UpgradeMealVo) {
    if (canBuy(meal)) wanted.value = meal
    else toast(t(isAhead(meal, currentLevel.value) ? 'popupCity.GZFJJKF' : 'popupCity.NYDDCDJ'))
  }

  function chooseCoin(coin: number) {
    // What is lit is meant, also where nobody has tapped it.
    wanted.value ??= chosen.value
    coinType.value = coin
  }

  /** Another level has other terms: what is lit stays lit where the level has it. */
  function showOthers(change: () => void) {
    const lit = chosen.value
    change()
    wanted.value ??= lit && chosenOf(tiles.value, lit, nameOf)
  }

  return { meals, coinType, tiles, chosen, wanted, currentLevel, nameOf, choose, chooseCoin, showOthers }
}

export type Packages = ReturnType<typeof usePackages>
