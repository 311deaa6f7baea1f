/*
 * Turns the arguments from the host into a page to open or an action to run. Each link tests the
 * arguments and gives a target if they match, and findPage hands the whole list to the shared
 * search. Order matters, since a match hides the links below it. Actions import the texts or the
 * store when they run, so other links don't load them.
 */
import type { PageArgs } from '#common/host/records'
import { findDeepLink, isOne, isSet, leadingTo, to, type DeepLink } from '#common/start/deepLinks'

/**
 * The first id that is filled in wins, so goBillDetailId goes before the two billing ids.
 */
const billId = (args: PageArgs) => args.goBillDetailId || args.billingDetails || args.billingUSDTDetails

/** The action of a link that opens no page: the page in the URL stays, and the links further down are ignored. */
const stay = () => {}

async function askToActivate() {
  // Both modules load side by side. The message waits for ready(), as its texts come from t, and
  // isn't shown if that gives a falsy result.
  const [{ ready, t }, { tellUser }] = await Promise.all([import('./i18n'), import('#common/notices/askUser')])
  if (await ready()) void tellUser({ message: t('QXJHCDZ'), button: t('popup.Iknow') })
}

async function remittance() {
  const { useMainStore } = await import('./mainStore')
  // Don't wait for the token list: the remittance page loads its balance itself.
  void useMainStore().getTokenList('')
  // This is the same address that the list passes to leadingTo; change both together.
  return to('/remittance')
}

/**
 * Narrow links stand before wider ones. With goBIllDetailCoinType 2 and goBillDetailId 7, the page
 * is /bill/detail/2 with id 7; without a bill id, a later link opens /asset/detail with coinType
 * 2. In the other order, the bill would never be reached. The coin type is encoded because it
 * becomes part of the path, where a "/" would start a new segment.
 */
export const links: DeepLink[] = [
  (args) => isOne(args.brixBill) && to('/asset/detail', { coinType: 1 }),
  (args) => isOne(args.usdtBill) && to('/asset/detail', { coinType: 2 }),
  (args) => isOne(args.goAssetPage) && to('/'),
  (args) => isSet(args.goRemitPageId) && to('/remittance/detail', { id: args.goRemitPageId }),
  (args) => isSet(args.goAppealPageId) && to('/appeal/detail', { id: args.goAppealPageId }),
  (args) => isOne(args.goRecharge) && to('/Recharge/1'),
  (args) => isOne(args.goCreationCenter) && to('/creationCenter'),
  (args) => isOne(args.goCreationCenterTop) && to('/creationCenter/top'),
  (args) => isOne(args.goUSDTRecharge) && to('/Recharge/2'),
  (args) => isSet(args.goToWithdrawQuota) && to('/withdraw/quota'),
  (args) => isSet(args.exchangeETH) && to('/exchange'),
  (args) =>
    isOne(args.goToMCNContractDetail) &&
    isSet(args.MCNContractId) &&
    to('/mcn/contractDetail', { id: args.MCNContractId }),
  (args) => isSet(args.goRecord) && (isSet(args.isActivate) ? to('/record') : askToActivate),
  (args) => isSet(args.goRechargeByCoinType) && to(`/Recharge/${Number(args.goRechargeByCoinType)}`),
  (args) => isSet(args.goWithdrawByCoinType) && to(`/withdraw/${Number(args.goWithdrawByCoinType)}`),
  (args) =>
    isSet(args.goBIllDetailCoinType) &&
    isSet(billId(args)) &&
    to(`/bill/detail/${encodeURIComponent(String(args.goBIllDetailCoinType))}`, { id: billId(args) }),
  (args) => isSet(args.goInvitePage) && stay,
  (args) => isSet(args.goRemittancePage) && leadingTo('/remittance', remittance),
  (args) => isSet(args.goEngagementPage) && to('/engagement/join'),
  (args) => isSet(args.goAuthentication) && to('/IdentityEntry/Input'),
  (args) => isSet(args.goBIllDetailCoinType) && to('/asset/detail', { coinType: args.goBIllDetailCoinType }),
  (args) => isSet(args.billingDetails) && to('/bill/detail/1', { id: args.billingDetails }),
  (args) => isSet(args.billingUSDTDetails) && to('/bill/detail/2', { id: args.billingUSDTDetails }),
  (args) =>
    isSet(args.giftRecordDetail) &&
    to('/creationCenter/giftRecordDetail', { giftOrderDetailId: args.giftRecordDetail, type: 1 }),
  (args) => isSet(args.goAnchorCenter) && to('/creationCenter/anchor'),
  (args) => isSet(args.liveId) && to('/creationCenter/anchorDetail', { id: args.liveId }),
]

export const findPage = (args: PageArgs) => findDeepLink(links, args)
