import { zvCfg } from "../../../../../../cfg/zvCfg";
import { VQMonsterTbl, VQRogueTrapTbl } from "../../../../../tbl";
import { showText, TextTypes } from "../../../../combat/combat-text";
import { FakeWorldLayerTypeEm } from "../../../FakeWorldDefines";
import { posOfCell } from "../../../map/grid";
import { FakeJoyStickMgr } from "../../../mgr/FakeJoyStickMgr";
import { FakeRogueObjStatMgr } from "../../../mgr/FakeRogueObjStatMgr";
import { FakeRogueTrapMgr } from "../../../mgr/rogue/FakeRogueTrapMgr";
import { endIfFallen, showHeroHp } from "../../../mgr/rogue/meetings";
import { objects, world } from "../../../scope";
import { act } from "../../../script/commands/CommandComp";
import { BaseComp } from "../../BaseComp";
import { cornerCells, isInShape } from "../../shapes";
import type { RogueTrapData } from "../../WorldObjectData";

/** The same for every trap. An action with a time loops for so long; one without plays once. */
const CYCLE = [
  { action: "idle1", ms: 3000, isDangerous: true },
  { action: "idle2", ms: 0, isDangerous: true },
  { action: "idle3", ms: 3000, isDangerous: false },
  { action: "idle4", ms: 0, isDangerous: false },
];

/** Hurts the hero who stands in it during the first half of its cycle. */
export class RogueTrapComp extends BaseComp<RogueTrapData> {
  private row: VQRogueTrapTbl | undefined = undefined;
  private cycleIndex = 0;
  private leftMs = 0;
  private cooldownIndex = 0;

  /** A place for which the room has no trap stays harmless. */
  override init(data: RogueTrapData): void {
    super.init(data);
    this.row = VQRogueTrapTbl.getCfg(data.cfgId ?? 0);
    if (!this.row) return;
    const scale = this.owner.data.skin?.scale ?? 1;
    const radius = VQMonsterTbl.getCfg(this.row.monsterId)?.interacivetRadius ?? [];
    data.radius = radius.map((length) => length * scale);
    this.listen("isActionStopped", this.onActionStopped);
    this.initInteraArea();
    this.playAction();
  }

  override update(dt: number): void {
    this.dealAction(dt);
    this.dealDamage();
  }

  initInteraArea(): void {
    const { data } = this;
    if (data.radius?.length !== 2) return;
    const corners = cornerCells(this.owner, data.radius).map(({ x, y }) => posOfCell(x, y));
    data.area = corners.flatMap(({ x, y }) => [Math.floor(x), Math.floor(y)]);
  }

  playAction(index = 0): void {
    const { action, ms } = CYCLE[index];
    this.cycleIndex = index;
    this.leftMs = ms;
    act(this.owner, action, ms > 0);
  }

  changeAction(): void {
    this.playAction((this.cycleIndex + 1) % CYCLE.length);
  }

  dealAction(dt: number): void {
    if (this.leftMs > 0 && (this.leftMs -= dt * 1000) <= 0) this.changeAction();
  }

  /** A fight's rounds are fixed at its start, so a trap lets it pass. */
  dealDamage(): void {
    const hero = this.getHeroObject();
    if (!this.row || !hero || !CYCLE[this.cycleIndex].isDangerous) return;
    if (!objects()._isStepFinish || FakeRogueObjStatMgr.ins.heroPower.hp <= 0) return;
    const traps = FakeRogueTrapMgr.ins;
    if (!this.checkInteracting() || (traps.getCDByIdIndex(this.cooldownIndex) ?? 0) > 0) return;
    const { ownerObjectId: id, row, cooldownIndex } = this;
    this.cooldownIndex = traps.addOrRefreshOneCDData(id, hero.id, row.dmgCD, cooldownIndex);
    this.hitTarget(hero.id);
  }

  hitTarget(objId: number): void {
    const target = this.getWorldObjectById(objId);
    if (!target || !this.row) return;
    const damage = FakeRogueObjStatMgr.ins.lessened(this.row.fixedDmg, "TRAP");
    act(target, "behit", false);
    FakeRogueObjStatMgr.ins.modHeroHp(-damage);
    showHeroHp();
    FakeRogueObjStatMgr.ins.updateServerHp();
    const { height = 0, scale = 1 } = target.data.skin ?? {};
    const y = target.y + (zvCfg.hpBarOffset - height) * scale;
    showText(world().getLayer(FakeWorldLayerTypeEm.PopInfo), target.x, y, TextTypes.Normal, damage);
    endIfFallen();
  }

  checkInteracting(): boolean {
    const hero = FakeJoyStickMgr.joyObj;
    return !!hero && isInShape(hero, this.owner, this.data);
  }

  private onActionStopped(): void {
    if (CYCLE[this.cycleIndex].ms === 0) this.changeAction();
  }
}
