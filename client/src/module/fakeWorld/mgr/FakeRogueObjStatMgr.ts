import { clamp } from "../../../../../engine";
import { CustomIndexEm, CustomKey, StatType } from "../../../../message/enums";
import type { MessageBase } from "../../../../message/messageBase";
import { DC } from "../../../manager/DataCenter";
import { single } from "../../../single";
import { VQRogueBoonTbl, VQRogueChapterTbl, VQRogueSkillTreeTbl } from "../../../tbl";

const RUN = [CustomIndexEm.VQRoguePos, CustomKey.VQRogueRun] as const;
const WHOLE = 10_000;

/** What the server keeps for the scene, so that a run is taken up as it was left. */
interface Run {
  floor: number;
  /** Life that is lacking. */
  wounds: number;
  boons: number[];
  /** What has been dealt with on this floor. */
  cleared: string[];
  /** Borrowed ones, on all floors. */
  usedKeys: number;
}

const newRun = (): Run => ({ floor: 0, wounds: 0, boons: [], cleared: [], usedKeys: 0 });

/** The hero of a run through the labyrinth: the floor's base values, the skill tree, and his boons. */
export class FakeRogueObjStatMgr {
  static get ins(): FakeRogueObjStatMgr {
    return single(FakeRogueObjStatMgr);
  }

  /** Makes each request that the line has swallowed, for the floor on which it was a deed. */
  readonly untold: { floor: number; makeRequest: () => MessageBase }[] = [];

  private run = newRun();

  get heroPower(): { hp: number; hpMax: number } {
    const hpMax = this.getAttrCurValue(StatType.HP);
    return { hp: Math.max(0, hpMax - this.run.wounds), hpMax };
  }

  /** A new run is there before its first floor is built, and has no hero yet. */
  get hasEntered(): boolean {
    return this.run.floor > 0;
  }

  get boons(): VQRogueBoonTbl[] {
    return this.run.boons.flatMap((id) => VQRogueBoonTbl.getCfg(id) ?? []);
  }

  get cleared(): readonly string[] {
    return this.run.cleared;
  }

  /** Door keys that his boons have lent him, and that he still has. */
  get borrowedKeys(): number {
    return this.getBoonSum("KEY") - this.run.usedKeys;
  }

  /** True when he has been on this floor before. */
  enterFloor(floor: number): boolean {
    this.run = { ...newRun(), ...structuredClone(DC.getCustomData<Run>(...RUN)) };
    if (this.run.floor === floor) return true;
    Object.assign(this.run, { floor, cleared: [] });
    this.updateServerHp();
    return false;
  }

  forgetRun(): void {
    this.run = newRun();
    this.untold.length = 0;
    DC.deleteCustomData(...RUN);
  }

  /** Each blow is told at once: whoever leaves a fight takes its wounds along. */
  modHeroHp(delta: number): void {
    this.run.wounds = clamp(this.run.wounds - delta, 0, this.heroPower.hpMax);
    this.updateServerHp();
  }

  /** The whole run goes with it. */
  updateServerHp(): void {
    DC.setCustomData(...RUN, structuredClone(this.run));
  }

  noteCleared(key: string): void {
    this.run.cleared.push(key);
    this.updateServerHp();
  }

  useBorrowedKey(): void {
    this.run.usedKeys++;
    this.updateServerHp();
  }

  /** One that heals is used up at once. */
  addBoon(id: number): void {
    const boon = VQRogueBoonTbl.getCfg(id);
    if (!boon) return;
    if (boon.att === "HEAL")
      return this.modHeroHp(Math.ceil((this.heroPower.hpMax * boon.value) / WHOLE));
    this.run.boons.push(id);
    this.updateServerHp();
  }

  /** The values of all his boons of one `att`. */
  getBoonSum(att: string): number {
    return this.boons.reduce((sum, boon) => sum + (boon.att === att ? boon.value : 0), 0);
  }

  /** What is left of an amount that boons of this `att` make smaller. */
  lessened(amount: number, att: string): number {
    return Math.ceil((amount * Math.max(0, WHOLE - this.getBoonSum(att))) / WHOLE);
  }

  getAttrCurValue(statType: StatType): number {
    return this.baseValue(statType) + this.getAttrChangeValue(statType);
  }

  getAttrChangeValue(statType: StatType): number {
    return Math.floor((this.baseValue(statType) * this.getBoonSum(StatType[statType])) / WHOLE);
  }

  private baseValue(statType: StatType): number {
    const learnt = Object.entries(DC.selfVo.vq_rogueData.skillTree).flatMap(([id, level]) =>
      level > 0 ? (VQRogueSkillTreeTbl.getCfg(Number(id))?.effect ?? []) : [],
    );
    return [...(VQRogueChapterTbl.getCfg(this.run.floor)?.initAttribute ?? []), ...learnt].reduce(
      (sum, [key, value]) => sum + (key === StatType[statType] ? value : 0),
      0,
    );
  }
}
