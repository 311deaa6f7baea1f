import { isYes, tellUser, toast, type Attempt, type Id } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { chainGasDetail } from './requests'

/** A guard that checks whether the wallet can pay the network fee for a withdrawal. */
export async function canPayGas(chainId: Id | undefined, { wait }: Attempt): Promise<boolean | void> {
  const gasLimit = chainId && (await wait(chainGasDetail(chainId)))?.gasLimit
  if (!chainId || !gasLimit) return toast(t('SB'))
  const canPay = await wait(host.ask('checkGas', { num: gasLimit, chainId }))
  if (isYes(canPay)) return true
  // Without an answer of the host, it is unknown whether the wallet can pay.
  if (canPay === undefined || canPay === null) return toast(t('SB'))
  void tellUser({
    title: t('Gas费不足'),
    message: t('您的钱包Gas不足，请确保您当前MPC钱包有足够的Gas进行提现以确保提现成功'),
    button: t('record.confrim'),
  })
}
