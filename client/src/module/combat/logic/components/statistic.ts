/** What a unit did in one fight. */
export interface Statistic {
  uid: number;
  summoner?: number; // of a summon: whose deed is what it does
  column: number;
  lastHP: number;
  maxHP: number;
  damage: number; // what HP and shields of others lost
  beDamage: number;
  heal: number; // what HP rose
  unclampDamage: number; // with what went beyond
  bigSkills: Map<number, { damage: number; heal: number }>; // by skill id
}

export function cloneStatistic(statistic: Statistic): Statistic {
  const bigSkills = new Map([...statistic.bigSkills].map(([key, sums]) => [key, { ...sums }]));
  return { ...statistic, bigSkills };
}

export function resetStatistic(statistic: Statistic): void {
  statistic.damage = statistic.beDamage = statistic.heal = statistic.unclampDamage = 0;
  for (const sums of statistic.bigSkills.values()) sums.damage = sums.heal = 0;
}
