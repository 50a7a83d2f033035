import { BP, mulPercent } from "../../core/determinate";
import { StatModType } from "../types";

/** A number made of a flat amount and a percentage on top. */
export class ModValue {
  private static allowNeg = 0;

  private flat = 0;
  private percent = 0;
  private value = 0;

  /** Until the matching `endAllowNeg`, `calc` may give negative results. */
  static beginAllowNeg(): void {
    ModValue.allowNeg++;
  }

  static endAllowNeg(): void {
    ModValue.allowNeg--;
  }

  get(): number {
    return this.value;
  }

  /** The modifiers applied to a base from outside. */
  calc(initBase: number): number {
    const result = mulPercent(initBase + this.flat, Math.max(0, BP + this.percent));
    return ModValue.allowNeg > 0 ? result : Math.max(0, result);
  }

  applyMod(kind: StatModType, value: number): void {
    this.setMod(kind, value + (kind === StatModType.BasePercent ? this.percent : this.flat));
  }

  setMod(kind: StatModType, value: number): void {
    if (kind === StatModType.BasePercent) this.percent = value;
    else this.flat = value;
    this.update();
  }

  update(): void {
    this.value = Math.max(0, this.calc(0));
  }

  reset(): void {
    this.flat = this.percent = this.value = 0;
  }

  clone(): ModValue {
    return Object.assign(new ModValue(), this);
  }
}

/** Modifiable values by key, each made on first use. */
export class ModValues<Key> {
  protected readonly values = new Map<Key, ModValue>();

  has(key: Key): boolean {
    return this.values.has(key);
  }

  get(key: Key): number {
    return this.values.get(key)?.get() ?? 0;
  }

  calc(key: Key, initBase: number): number {
    return this.values.get(key)?.calc(initBase) ?? initBase;
  }

  mod(key: Key, kind: StatModType, value: number): void {
    this.obtain(key).applyMod(kind, value);
  }

  /** Exactly this value, whatever modifiers there were. */
  set(key: Key, value: number): void {
    const entry = this.obtain(key);
    entry.setMod(StatModType.BaseValue, value);
    entry.setMod(StatModType.BasePercent, 0);
  }

  update(): void {
    for (const entry of this.values.values()) entry.update();
  }

  protected add(key: Key, entry: ModValue): ModValue {
    this.values.set(key, entry);
    return entry;
  }

  private obtain(key: Key): ModValue {
    return this.values.get(key) ?? this.add(key, new ModValue());
  }
}
