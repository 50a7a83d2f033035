/*
 * Plays a blow between two scene objects: wind-up with a lunge for close combat, a bullet if the
 * skill has one, the hit with its damage number, then recovery. `cast` runs these steps on waits
 * of its own and keeps the callback that ends them in one shared `Attack`, so that a new cast or
 * `dealEnd` can cut the running blow short. Damage arrives ready in `CastData`. Effects are placed
 * by the hit points in the skeletons' data.
 */
import { lerp, MetaManager, Point, type PointLike } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQBulletTbl, VQSkillClientTbl } from "../../../tbl";
import { Utils } from "../../../utils/Utils";
import { VQResUrlEm } from "../../../VQDefines";
import { showText, TextTypes } from "../../combat/combat-text";
import {
  FakeWorldLayerTypeEm,
  FakeWorldMonsterSubTypeEm,
  WorldObjectDirEm,
  WorldObjectTypeEm,
} from "../FakeWorldDefines";
import { objects, world } from "../scope";
import { act } from "../script/commands/CommandComp";
import type { DamageInfo } from "../script/fight/rounds";
import { unawaited, Waits } from "../script/Waits";
import type { WorldObject } from "../worldObject/WorldObject";

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;
/** In seconds: until the blow leaves the striker, and from its landing until the next. */
const WIND_UP = 0.24;
const RECOVERY = 0.3;
const BULLET_SPEED = 1500;
/** Who strikes at close quarters comes so near. */
const REACH = 90;
const CLOSE_QUARTERS = 1;
const CRIT_SHAKE = 1;

export interface CastData {
  casterId: number;
  targetId: number;
  skillId: number;
  /** In place of the skill's own. */
  action?: string;
  info?: DamageInfo;
}

/** What the world asks of the labyrinth's screen. */
export interface RogueMainView {
  dealBossHpBar?(hpCur: number, hpTotal: number): void;
  setBossHpBarVis?(visible: boolean): void;
  initPort?(): void;
  refreshObjs?(): void;
}

class Attack {
  /**
   * Set while an attack runs. Its identity also tells which attack that is.
   */
  _endCB: (() => void) | undefined = undefined;
  readonly _point = new Point();
}

/** Shows the blows of a fight in the scene, one at a time. */
export class HolyBattle {
  static get _point(): Point {
    return single(Attack)._point;
  }

  /** Ends when the attack is over, or `dealEnd` ends it; fails when `waits` is abandoned. */
  static cast(data: CastData, waits: Waits): Promise<void> {
    // Ends the attack before, whose callback would otherwise be overwritten and its promise left
    // open.
    HolyBattle.dealEnd();
    const attack = single(Attack);
    return waits.until((done) => {
      const own = new Waits();
      const end = (attack._endCB = () => done());
      // An attack that was cut off can settle after a newer one has stored its callback. The
      // comparison keeps it from ending that newer one.
      const finish = () => attack._endCB === end && HolyBattle.dealEnd();
      unawaited(play(data, own).finally(finish));
      return () => {
        own.abandon();
        if (attack._endCB === end) attack._endCB = undefined;
      };
    });
  }

  static dealEnd(): void {
    const attack = single(Attack);
    const { _endCB: end } = attack;
    // Cleared before the call, so that a `dealEnd` from within the callback finds nothing more to
    // end.
    attack._endCB = undefined;
    end?.();
  }

  static showDamage(target: WorldObject, { damage, totalHp, hpPct, isCirt }: DamageInfo): void {
    // Without damage the stored health and the boss's bar stay as they are, too.
    if (!damage) return;
    const { skin } = target.data;
    // `hpPct` counts in hundredths: 35 with a `totalHp` of 2000 gives 700.
    const hpCur = (totalHp * hpPct) / 100;
    Object.assign(target.messages, { hpTotal: totalHp, hpCur });
    if (skin?.monsterType === FakeWorldMonsterSubTypeEm.BOSS)
      HolyBattle.getRogueMainView()?.dealBossHpBar?.(hpCur, totalHp);
    const y = target.y + (zvCfg.hpBarOffset - (skin?.height ?? 0)) * (skin?.scale ?? 1);
    const layer = world().getLayer(FakeWorldLayerTypeEm.PopInfo);
    showText(layer, target.x, y, isCirt ? TextTypes.Crit : TextTypes.Normal, Math.ceil(damage));
  }

  /** From the target's feet. The point is reused. */
  static getHitPointOffset(target: WorldObject): Point {
    const { data, dir, scale } = target;
    const { points } = MetaManager.getSpineMeta(data.skin?.path ?? "");
    // A target that faces up uses `hit_b` if its skeleton has one, else `hit_a`. With neither, the
    // offset is zero and the hit lands at the feet.
    const point: PointLike | undefined =
      points[`hit_${HolyBattle.getEffAniNameByDir(dir)}`] ?? points.hit_a;
    if (!point) return HolyBattle._point.setTo(0, 0);
    const looksRight = dir === RightUp || dir === RightDown;
    const figure = target.getCompValByCompFuncKey("getSkinG");
    const side = figure?.turnFor("a", looksRight) ?? (looksRight ? -1 : 1);
    return HolyBattle._point.setTo(point.x * scale * side, point.y * scale);
  }

  static getEffAniNameByDir(dir: WorldObjectDirEm): "a" | "b" {
    return dir === LeftUp || dir === RightUp ? "b" : "a";
  }

  /** A monster's effects always face down. */
  static getEffectDir({ data, dir }: WorldObject): WorldObjectDirEm {
    if (data.skin?.type !== WorldObjectTypeEm.Monster) return dir;
    return dir === LeftUp || dir === LeftDown ? LeftDown : RightDown;
  }

  /**
   * The panel is not checked against the interface, whose members are all optional; call them with
   * `?.`.
   */
  static getRogueMainView(): RogueMainView | undefined {
    const view: object | undefined = FGUIManager.ins.getActivePanel(
      UINameConst.VQRogueBattleView.uiName,
    );
    return view;
  }
}

/** By the world's clock, not by the figures' labels: a figure that has not loaded holds nothing up. */
async function play({ casterId, targetId, skillId, action, info }: CastData, waits: Waits) {
  const [caster, target] = [casterId, targetId].map((id) => objects().getOneObjectById(id));
  if (!caster || !target) return;
  const skill = VQSkillClientTbl.getCfg(skillId);
  // Asked again after each wait: once an object's id has changed, the reference held here no
  // longer stands for the fighter and must not be moved or struck.
  const isGone = () => caster.id !== casterId || target.id !== targetId;
  const lunge = skill?.moveType === CLOSE_QUARTERS ? lungeOf(caster, target) : undefined;
  act(caster, action ?? skill?.action ?? "attack_1", false);
  // Squared, so the lunge gathers speed: at half the time a quarter of the way is done. The
  // recovery runs the same curve back to 0, which is home.
  await waits.seconds(WIND_UP, (part) => isGone() || lunge?.(part * part));
  if (isGone()) return;

  const bullet = VQBulletTbl.getCfg(skill?.bulletID ?? 0);
  if (bullet) await shoot(bullet, caster, target, waits);
  if (isGone()) return;
  const burst = skill?.hitVFX ?? bullet?.hitVFX;
  if (burst) addEffect(burst, skill?.hitVFXScale ?? 1, caster, hitPointOf(target), true);
  // Without `info` the burst still shows, but the target neither flinches nor gets a number.
  if (info) {
    act(target, "behit", false);
    HolyBattle.showDamage(target, info);
    if (info.isCirt) world().shake(CRIT_SHAKE);
  }
  await waits.seconds(RECOVERY, (part) => isGone() || lunge?.((1 - part) ** 2));
}

/** Puts the striker so far on his way to the target: 0 is home. */
function lungeOf(caster: WorldObject, target: PointLike): (part: number) => void {
  const { x, y } = caster;
  const distance = Utils.getDistanceBetweenPoint(x, y, target.x, target.y);
  // From 300 units away this is 1 - 90 / 300 = 0.7, so the striker stops 90 short. Within `REACH`
  // it is 0: he stays put, and a distance of 0 is never divided by.
  const reach = distance > REACH ? 1 - REACH / distance : 0;
  return (part) => caster.setPos(lerp(x, target.x, part * reach), lerp(y, target.y, part * reach));
}

async function shoot(bullet: VQBulletTbl, caster: WorldObject, target: WorldObject, waits: Waits) {
  // Both ends are fixed at launch; the shot does not follow a target that moves.
  const [from, to] = [hitPointOf(caster), hitPointOf(target)];
  const shot = addEffect(bullet.loopVFX, bullet.loopVFXScale, caster, from, false);
  const { id } = shot;
  if (bullet.canRotate) {
    shot.setDir(RightDown);
    const figure = shot.getCompValByCompFuncKey("getSkinG");
    if (figure) figure.rotation = Utils.getAngleByPos(from.x, from.y, to.x, to.y);
  }
  // 750 units take half a second. The `finally` below removes the shot by the id noted above, even
  // if the wait is abandoned on the way.
  const seconds = Utils.getDistanceBetweenPoint(from.x, from.y, to.x, to.y) / BULLET_SPEED;
  await waits
    .seconds(seconds, (part) => shot.setPos(lerp(from.x, to.x, part), lerp(from.y, to.y, part)))
    .finally(() => objects().removeOneObjectById(id));
}

/**
 * Copies the sum into a new object, since the offset is one shared point that the next call
 * overwrites; `shoot` needs two results at once.
 */
function hitPointOf(object: WorldObject): PointLike {
  const { x, y } = HolyBattle.getHitPointOffset(object);
  return { x: object.x + x, y: object.y + y };
}

/**
 * With `once` false the effect is not set to destroy itself, and the caller has to remove it.
 */
function addEffect(name: string, scale: number, caster: WorldObject, at: PointLike, once: boolean) {
  const skin = {
    path: VQResUrlEm.combatVFX + name,
    scale,
    dir: HolyBattle.getEffectDir(caster),
    isEffect: true,
    playOnceAutoDestroy: once,
    opaque: true,
    zOrder: 1,
  };
  return objects().addOneObject({ skin, updateFroce: true }, at.x, at.y, caster.mapIndex);
}
