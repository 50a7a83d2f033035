/*
 * Runs a trap through a fixed cycle of actions and hurts the hero who stands in it while the
 * current one is dangerous. `init` prepares the shape, the ground and the first action. After that
 * `update` counts timed actions down, the `isActionStopped` message ends the others, and both go
 * on through `changeAction`. On the same update `dealDamage` decides whether the trap may bite now
 * and leaves the hit itself to `hitTarget`.
 */
import { DisplayNode, stage, tweenMs } from "../../../../../../../engine";
import { zvCfg } from "../../../../../../cfg/zvCfg";
import { FGUIManager, UINameConst } from "../../../../../manager/FGUI";
import { VQMonsterTbl, VQRogueTrapTbl } from "../../../../../tbl";
import { showText, TextTypes } from "../../../../combat/combat-text";
import { checkNetConnected } from "../../../../VQLevel/LevelMgr";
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

/**
 * The same for every trap. An action with a time loops for so long; one without plays once. `glow` is
 * how strongly its ground warns, which begins a moment before it bites again.
 */
const CYCLE = [
  { action: "idle1", ms: 3000, isDangerous: true, glow: 1 },
  { action: "idle2", ms: 0, isDangerous: true, glow: 1 },
  { action: "idle3", ms: 3000, isDangerous: false, glow: 0 },
  { action: "idle4", ms: 0, isDangerous: false, glow: 0.35 },
];
const GROUND = { fill: "#E24A3280", line: "#FF8B6B", lineWidth: 6 };
const GLOW_CHANGES_MS = 200;

/** Hurts the hero who stands in it during the first half of its cycle. */
export class RogueTrapComp extends BaseComp<RogueTrapData> {
  /**
   * Stays undefined when the table has no such row, and then `dealDamage` stops before it hurts
   * anyone.
   */
  private row: VQRogueTrapTbl | undefined = undefined;
  private cycleIndex = 0;
  /**
   * Time left of a timed action; 0 during one that plays once, which keeps `dealAction` from
   * ending it.
   */
  private leftMs = 0;
  /**
   * Comes back from the trap manager at a hit and is handed in again at the next, so it also finds
   * the cooldown that is running.
   */
  private cooldownIndex = 0;
  private ground: DisplayNode | undefined = undefined;

  /** A place for which the room has no trap stays harmless. */
  override init(data: RogueTrapData): void {
    super.init(data);
    this.row = VQRogueTrapTbl.getCfg(data.cfgId ?? 0);
    if (!this.row) return;
    const scale = this.owner.data.skin?.scale ?? 1;
    const radius = VQMonsterTbl.getCfg(this.row.monsterId)?.interacivetRadius ?? [];
    // `map` makes a new array, so scaling leaves the table's own lengths as they are.
    data.radius = radius.map((length) => length * scale);
    this.listen("isActionStopped", this.onActionStopped);
    // The order matters: the ground is drawn from the area, and the first action fades in the
    // ground.
    this.initInteraArea();
    this.drawGround();
    this.playAction();
  }

  override clear(): void {
    this.ground?.dispose();
  }

  override update(dt: number): void {
    this.dealAction(dt);
    this.dealDamage();
  }

  initInteraArea(): void {
    const { data } = this;
    // Only a rectangle, given by two lengths, needs corners; a circle is measured from its
    // object's position.
    if (data.radius?.length !== 2) return;
    const corners = cornerCells(this.owner, data.radius).map(({ x, y }) => posOfCell(x, y));
    data.area = corners.flatMap(({ x, y }) => [Math.floor(x), Math.floor(y)]);
  }

  playAction(index = 0): void {
    const { action, ms, glow } = CYCLE[index];
    this.cycleIndex = index;
    this.leftMs = ms;
    if (this.ground)
      tweenMs.to(this.ground, { alpha: glow }, GLOW_CHANGES_MS, { owner: this.ground });
    // A timed action has to loop, since it may be shorter than its time.
    act(this.owner, action, ms > 0);
  }

  changeAction(): void {
    // The last index, 3, leads back to 0.
    this.playAction((this.cycleIndex + 1) % CYCLE.length);
  }

  dealAction(dt: number): void {
    // `dt` is in seconds. With 10 ms left, a `dt` of 0.016 gives -6 and starts the next action,
    // which gets its full time: the 6 ms too many are not carried over.
    if (this.leftMs > 0 && (this.leftMs -= dt * 1000) <= 0) this.changeAction();
  }

  /** A fight's rounds are fixed at its start, so a trap lets it pass; and one whom nobody can steer out. */
  dealDamage(): void {
    if (!canSteer()) return;
    const hero = this.getHeroObject();
    if (!this.row || !hero || !CYCLE[this.cycleIndex].isDangerous) return;
    // Nobody is hurt while steps are running, nor a hero who has already fallen.
    if (!objects()._isStepFinish || FakeRogueObjStatMgr.ins.heroPower.hp <= 0) return;
    const traps = FakeRogueTrapMgr.ins;
    // A cooldown that the manager does not know counts as over.
    if (!this.checkInteracting() || (traps.getCDByIdIndex(this.cooldownIndex) ?? 0) > 0) return;
    const { ownerObjectId: id, row, cooldownIndex } = this;
    // The cooldown starts before the hit, so it also runs when the damage is lessened to 0.
    this.cooldownIndex = traps.addOrRefreshOneCDData(id, hero.id, row.dmgCD, cooldownIndex);
    this.hitTarget(hero.id);
  }

  hitTarget(objId: number): void {
    const target = this.getWorldObjectById(objId);
    if (!target || !this.row) return;
    const damage = FakeRogueObjStatMgr.ins.lessened(this.row.fixedDmg, "TRAP");
    // A hit that is lessened to nothing shows neither the flinch nor a number.
    if (damage === 0) return;
    act(target, "behit", false);
    FakeRogueObjStatMgr.ins.modHeroHp(-damage);
    showHeroHp();
    const { height = 0, scale = 1 } = target.data.skin ?? {};
    const y = target.y + (zvCfg.hpBarOffset - height) * scale;
    showText(world().getLayer(FakeWorldLayerTypeEm.PopInfo), target.x, y, TextTypes.Normal, damage);
    // Comes last, when the hero's life is already lowered.
    endIfFallen();
  }

  checkInteracting(): boolean {
    const hero = FakeJoyStickMgr.joyObj;
    return !!hero && isInShape(hero, this.owner, this.data);
  }

  /** Just where it bites. */
  private drawGround(): void {
    const { owner, data } = this;
    const layer = world().getLayer(FakeWorldLayerTypeEm.Shadow);
    const { fill, line, lineWidth } = GROUND;
    this.ground = layer.addChild(new DisplayNode());
    // Starts unseen, so that the first action's tween fades it in.
    this.ground.alpha = 0;
    const { graphics } = this.ground;
    if (data.area) graphics.drawPoly(data.area, fill, line, lineWidth);
    else if (data.radius?.length === 1)
      graphics.drawCircle(owner.x, owner.y, data.radius[0], fill, line, lineWidth);
  }

  private onActionStopped(): void {
    // Timed actions are left to `dealAction`; without this check a stop message could cut one
    // short.
    if (CYCLE[this.cycleIndex].ms === 0) this.changeAction();
  }
}

/** Not while he is called away, waits for the line, or has a window over the joystick. */
function canSteer(): boolean {
  const isOnTop = FGUIManager.ins.topPageName === UINameConst.VQRogueBattleView.uiName;
  return isOnTop && stage.pageVisible && checkNetConnected();
}
