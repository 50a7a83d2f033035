/** With a tenth more power a side has half as many stakes again. */
const TRUST = 4;

/** How the residents' stakes divide between sides whose powers everybody can read: the sure thing pays little. */
export function backingOf(powers: readonly number[]): number[] {
  const most = Math.max(...powers, 1);
  const trust = powers.map((power) => (power / most) ** TRUST);
  const sum = trust.reduce((total, one) => total + one, 0);
  return trust.map((one) => (sum > 0 ? one / sum : 1 / powers.length));
}
