/*
 * Keeps countdowns in a list whose positions callers hold as handles; no entry is taken out
 * singly, so a handle stays good until `clear`.
 */
import { single } from "../../../../single";

interface Cooldown {
  trapId: number;
  targetId: number;
  leftMs: number;
}

/** How long each trap spares whom it has hit. An index counts from 1; 0 is no entry. */
export class FakeRogueTrapMgr {
  static get ins(): FakeRogueTrapMgr {
    return single(FakeRogueTrapMgr);
  }

  private readonly cooldowns: Cooldown[] = [];

  addOrRefreshOneCDData(trapId: number, targetId: number, period: number, index: number): number {
    const cooldown = { trapId, targetId, leftMs: period };
    // `push` returns the new length, which is the new entry's index: the first gives 1, the second
    // 2.
    if (this.getCDByIdIndex(index) === undefined) return this.cooldowns.push(cooldown);
    this.cooldowns[index - 1] = cooldown;
    return index;
  }

  getCDByIdIndex(index: number): number | undefined {
    return this.cooldowns[index - 1]?.leftMs;
  }

  update(dt: number): void {
    for (const cooldown of this.cooldowns) cooldown.leftMs -= dt * 1000;
  }

  clear(): void {
    this.cooldowns.length = 0;
  }
}
