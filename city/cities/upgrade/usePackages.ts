import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { BRIX, pageArg, toast, useSheetRecord } from '#common'
import { t } from '#shell/i18n'
import { canBuy, chosenOf, packagesIn } from './packages'
import { upgradeMeal, type GroupUpgradeMeals, type UpgradeMealVo } from './requests'

interface View {
  /** The packages that the sheet offers, of both coins. */
  offered: (meals: GroupUpgradeMeals) => UpgradeMealVo[] | undefined
  /** For a package that can't be bought: true if it isn't on sale yet, false if the group has already reached its level. */
  isAhead: (meal: UpgradeMealVo, currentLevel: number) => boolean
  /** The name of a package, without its coin. The selected package is found by it when the user changes the coin. */
  nameOf: (meal: UpgradeMealVo) => string
}

/** The packages of an upgrade sheet, and the selected one. That is always one of the latest packages from the server. */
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
    // Keep the selected package, even if it was preselected and the user hasn't tapped it.
    wanted.value ??= chosen.value
    coinType.value = coin
  }

  /** Runs `change`, which shows the packages of another level. Keeps the selected term if the new level has it. */
  function keepTerm(change: () => void) {
    const previous = chosen.value
    change()
    wanted.value ??= previous && chosenOf(tiles.value, previous, nameOf)
  }

  return { meals, coinType, tiles, chosen, wanted, currentLevel, nameOf, choose, chooseCoin, keepTerm }
}

export type Packages = ReturnType<typeof usePackages>
