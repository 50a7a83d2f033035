import { StatType } from "../types";
import { type ModValue, ModValues } from "./ModValue";

/** What a unit has whose attributes say nothing else. */
const DEFAULTS: [StatType, number][] = [
  [StatType.SPEED, 100],
  [StatType.RAGEMAX, 100],
  [StatType.CHARGE_RATE, 10000],
  [StatType._CRIT, 1000],
  [StatType._CRIT_DMG, 5000],
  [StatType._BLOCK, 1000],
  [StatType._RAGE_BEGIN, 50],
  [StatType._RAGE_ATK, 50],
  [StatType._RAGE_HIT, 10],
  [StatType._RAGE_DEATH, 20],
  [StatType._RAGE_RESTRAIN, 20],
];

export class StatsComp extends ModValues<StatType> {
  /** The same values by number: every hit reads a dozen of them. */
  private readonly byStat = new Array<ModValue | undefined>(StatType.End).fill(undefined);

  override get(stat: StatType): number {
    return this.byStat[stat]?.get() ?? 0;
  }

  clone(): StatsComp {
    const copy = new StatsComp();
    for (const [stat, value] of this.values) copy.add(stat, value.clone());
    return copy;
  }

  /** For stats that have just been filled from attributes. */
  fillDefaults(): this {
    for (const [stat, value] of DEFAULTS) if (this.get(stat) === 0) this.set(stat, value);
    return this;
  }

  protected override add(stat: StatType, entry: ModValue): ModValue {
    return (this.byStat[stat] = super.add(stat, entry));
  }
}

/** None for attributes that are no stats, such as "ATK_MULTI". */
export function getStatByName(name: string | number): StatType | undefined {
  const stat: unknown = StatType[name as keyof typeof StatType];
  return typeof stat === "number" && stat < StatType.End ? stat : undefined;
}
