/*
 * Spanish texts about the account's BRIX and VEMM and about energy conversion: names of actions,
 * states of the day's activity, amounts and the full rules.
 */
import type { CommonMessages } from '../messages'

/**
 * `PledgeRequired` and `PledgeRatio` show the same `exchangeRate`, since an amount per 100 VEMM is
 * also a percentage: 5 gives "5 BRIX por cada 100 VEMM" and "5%". The rules contain their figures
 * as plain text, such as the minimum of 100 points and the end at 24:00 Singapore time, so a
 * change of these means editing every language. By the formula in `conversionAlgorithm`, a user
 * with 500 of 10,000 points gets 100 BRIX on a day that pays 2000.
 */
export default {
  SHJL: 'Historial de ganancias',
  PledgeRedemptionProgress: 'Progreso del rescate de staking',
  PledgeRatioQuantity: 'Cantidad de staking necesaria',
  YaroChargingStation: 'Estación de carga de Yaro',
  MyBRIX: 'Mis BRIX',
  BRIXTip: 'Incluye solo los activos de tu cuenta, no los que tienes en la blockchain',
  // Nouns, since each text names both a button and a type of bill. Keep them short: up to five buttons share a row.
  Recharge: 'Depósito',
  Withdrawal: 'Retiro',
  transfer: 'Traspaso',
  stake: 'Staking',
  active: 'Activación',
  redemption: 'Rescate',
  BRIXFC: 'Dividendo',
  history: 'Historial',
  energyConversion: 'Conversión de energía',
  deadline: 'Tiempo restante de hoy',
  Ended: 'Terminado por hoy',
  NotStarted: 'Hoy aún no ha empezado',
  Committed: 'Aportado hoy',
  PledgeRatioNum: 'BRIX necesarios',
  PledgeRequired: 'Necesitas { exchangeRate } BRIX por cada 100 VEMM que aportes',
  PledgeRatio: 'Proporción: { exchangeRate }%',
  AvailableVEMM: 'VEMM disponibles',
  AvailableBRIX: 'BRIX disponibles',
  InputConversion: 'Aportar y convertir',
  ActivateEnergyPool: 'Activar el fondo de energía',
  EnergyConversionRules: 'Reglas de la conversión de energía',
  ParticipationMethods:
    'Cómo participar: durante el horario diario de la actividad, aporta puntos VEMM y recibe los dividendos en BRIX que les correspondan. Cuando se paguen los BRIX, los puntos VEMM aportados se restarán de tu saldo de VEMM, sin afectar a tus puntos acumulados.',
  ParticipationCriteria:
    'Condiciones y límites: cada conversión requiere un mínimo de 100 puntos VEMM. Puedes añadir más puntos hasta las 24:00 (hora de Singapur) del día de la actividad. Los puntos se convierten de 100 en 100, sin límite máximo.',
  conversionAlgorithm:
    'Cálculo: dividendo diario en BRIX del usuario A = puntos acumulados para convertir del usuario A / puntos acumulados para convertir de todos los usuarios × cantidad que se paga ese día.',
  DistributionTime:
    'Fecha y forma de pago: los BRIX convertidos se abonan al día siguiente en el saldo de BRIX de tu cuenta.',
} satisfies CommonMessages['exchange']
