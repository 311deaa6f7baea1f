import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { BRIX, pageArg, toast, useSheetRecord } from '#common'
import { t } from '#shell/i18n'
import { canBuy, chosenOf, packagesIn } from './packages'
import { upgradeMeal, type GroupUpgradeMeals, type UpgradeMealVo } from './requests'

interface View {
  /** Returns the packages that the sheet offers, in both coins. */
  offered: (meals: GroupUpgradeMeals) => UpgradeMealVo[] | undefined
  /**
   * Tells why a package can't be bought: true if it isn't on sale yet, false if the group has already reached its
   * level.
   */
  isAhead: (meal: UpgradeMealVo, currentLevel: number) => boolean
  /**
   * Returns the name of a package, without its coin. When the user changes the coin, the package with the same name gets
   * selected.
   */
  nameOf: (meal: UpgradeMealVo) => string
}

/**
 * The packages of an upgrade sheet, and the selected one. The selected package always comes from the server's latest
 * answer.
 */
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
    // Remember the selected package, even if it was preselected and the user hasn't tapped it. So it stays selected in the
    // other coin.
    wanted.value ??= chosen.value
    coinType.value = coin
  }

  /** Runs `change`, which shows the packages of another level. The selected term stays selected if the new level has it. */
  function keepTerm(change: () => void) {
    const previous = chosen.value
    change()
    wanted.value ??= previous && chosenOf(tiles.value, previous, nameOf)
  }

  return { meals, coinType, tiles, chosen, wanted, currentLevel, nameOf, choose, chooseCoin, keepTerm }
}

export type Packages = ReturnType<typeof usePackages>
