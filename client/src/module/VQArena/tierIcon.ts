/** The lamp after which a tier is named. */
const LAMPS = ["竹灯", "铜灯", "银灯", "金灯"];

export function tierIcon(tier: number): string {
  return `dynamic/icon/${LAMPS[tier - 1] ?? LAMPS[0]}.png`;
}
