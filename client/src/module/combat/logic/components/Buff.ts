import { type BuffEffectRow, type BuffRow, getValueByLevel } from "../config";
import { type BuffEffectType, cBuffStackMax } from "../types";
import type { Unit } from "../Unit";
import { ModObject } from "./ModObject";

export class BuffComp {
  readonly buffs: Buff[] = []; // oldest first, one of each id
}

/** One effect row of a buff on a unit. */
export class BuffEffect {
  readonly cfg: ModObject<BuffEffectRow>;
  time = 0; // periodic updates since it last fired
  isApplied = false;
  /** What it gave of a stat or a shield, and to whom: exactly that is taken back. */
  granted = 0;
  readonly grantees: Unit[] = [];

  constructor(
    row: BuffEffectRow,
    readonly unit: Unit,
  ) {
    this.cfg = new ModObject(row);
  }
}

export class Buff {
  readonly cfg: ModObject<BuffRow>;
  readonly tags: Set<number>;
  readonly effects: BuffEffect[];
  private readonly kinds: number; // a bit for each kind of effect that it has
  caster: Unit;
  casterATK = 0; // as the buff was given
  level = 1;
  stackNum = 1;
  life = 0; // rounds lived; a delayed buff begins at -1
  triggerCD = 0;
  isFiring = false;
  removed = false;

  constructor(
    readonly id: number,
    row: BuffRow,
    effectRows: readonly BuffEffectRow[],
    readonly owner: Unit,
  ) {
    this.cfg = new ModObject(row);
    this.tags = new Set(row.tags);
    this.effects = effectRows.map((effectRow) => new BuffEffect(effectRow, owner));
    this.kinds = effectRows.reduce((bits, { buffType }) => bits | (1 << buffType), 0);
    this.caster = owner;
  }

  get stackMax(): number {
    return this.cfg.get("stackMax") || cBuffStackMax;
  }

  /** How many times its values count. */
  get multiplier(): number {
    return this.cfg.raw.ignStackCal ? 1 : Math.max(1, this.stackNum);
  }

  hasEffect(type: BuffEffectType): boolean {
    return (this.kinds & (1 << type)) !== 0;
  }

  /** The value of one layer at the buff's level. */
  getBasePoint({ cfg }: BuffEffect): number {
    return cfg.calc("basePoint", getValueByLevel(cfg.raw.basePoint, this.level));
  }
}
