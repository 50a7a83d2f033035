/*
 * Turns the fortune granted by the server into changes of the scene: other monsters, heaps of gold
 * on the way, a faster clock, and an effect, logo, idle action and music for the hero. A check
 * before a point compares the granted fortune with the one shown, switches the old one off and the
 * current one on, and so bends the objects of the next package. The fortune's type selects a
 * handler by name from the registry; whatever is common to all types follows in the same switch.
 * The ids of the effect and of the heaps are kept so that both can be removed, and clear() forgets
 * the running fortune so that the next check starts afresh.
 */
import { lerp, type PointLike } from "../../../../../../engine";
import { FakeImmortalModeTypeEm, PopupType } from "../../../../../message/enums";
import { game } from "../../../../game";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { SoundUtils } from "../../../../manager/SoundUtils";
import { single } from "../../../../single";
import { type ItemKey, VQExploreEventFuYuanTbl } from "../../../../tbl";
import { ExploreBtnPage, VQResUrlEm } from "../../../../VQDefines";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { VQFlyMgr } from "../../../VQFly/VQFlyMgr";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import { WorldObjectActionEm } from "../../FakeWorldDefines";
import { isSceneSeen } from "../../isSceneSeen";
import { objects, world, worldMgr } from "../../scope";
import { act } from "../../script/commands/CommandComp";
import { runSteps } from "../../script/runSteps";
import { unawaited } from "../../script/Waits";
import type { WorldObject } from "../../worldObject/WorldObject";
import { FakeImmortalModeReg } from "./FakeImmortalModeReg";

const { Fox, Snake, Weasel, Pig } = FakeImmortalModeTypeEm;

/**
 * Without the method onLoad a spread copy of a row still fits the type, which enterWidePig needs.
 */
type Fortune = Omit<VQExploreEventFuYuanTbl, "onLoad">;

const REAL_FIGHT = 2;
const PIG_TIME_SCALE = 2;
const GOLD = { path: `${VQResUrlEm.skillBaseUrl}prop/coins`, scale: 1.25 };
/** Heaps lie so far apart along the way, and are picked up from so near. */
const GOLD_GAP = 210;
const GOLD_REACH = 90;

// Only the method's name is registered; switchFortune looks it up and calls it on the instance.
FakeImmortalModeReg.regMode(Fox)("enterFoxMode");
FakeImmortalModeReg.regMode(Snake)("enterSnakeMode");
FakeImmortalModeReg.regMode(Weasel)("enterWeaselMode");
FakeImmortalModeReg.regMode(Pig)("enterWidePig");

/** Shows the fortune that the server has granted, by bending the next point of normal exploration. */
export class FakePlayImmortalModeMgr {
  static get ins(): FakePlayImmortalModeMgr {
    return single(FakePlayImmortalModeMgr);
  }

  /** The fortune that the scene shows. */
  private running: Fortune | undefined = undefined;
  /**
   * 0 while no effect has been shown.
   */
  private _uiEffObjId = 0;
  private _mapDropEffObjIds: number[] = [];
  /**
   * What the heaps still lying are worth together.
   */
  private _mapDropTotalCurrency = 0;
  /** Only for show: the server pays the gold with the point. */
  private readonly _goldSet: { currencyArr: [{ key: ItemKey; val: number }] } = {
    currencyArr: [{ key: "MONEY", val: 0 }],
  };
  /** One that runs at the login was announced when it came. */
  private _lastShowUIId = LevelMgr.getExploreChapterData().fuyuanId;
  /**
   * False for a scene whose point is not to show gold; createMapDropEff then only clears the old
   * heaps.
   */
  private laysGold = true;

  /**
   * A fortune is announced when its id differs from the last one seen. The id 0 is remembered too,
   * so after 5, 5, 0, 5 the popup comes for the first and the last 5.
   */
  onMsgBackCheck(laysGold = true): void {
    this.laysGold = laysGold;
    this.checkNextCMDEnterImmortalMode();
    const { fuyuanId } = LevelMgr.getExploreChapterData();
    const isNew = fuyuanId !== 0 && fuyuanId !== this._lastShowUIId;
    this._lastShowUIId = fuyuanId;
    if (isNew) E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, fuyuanId]);
  }

  /** The running fortune's handler is called before each point. */
  checkNextCMDEnterImmortalMode(): void {
    const before = this.running;
    this.running = VQExploreEventFuYuanTbl.getCfg(LevelMgr.getExploreChapterData().fuyuanId);
    // The old fortune must go first: both use the same effect id, hero messages and time scale,
    // and switching off last would wipe out the new one.
    if (before && before !== this.running) this.switchFortune(false, before);
    // This also runs when the fortune is unchanged, because the next package holds new objects to
    // bend.
    if (this.running) this.switchFortune(true, this.running);
    if (before || this.running) this.refreshHeroImmortalDesc();
  }

  /**
   * Picks from the next package the fights for Fox and Snake and the moves for Weasel. Other types
   * get an empty list, as does a chapter's end, where there is no next package.
   */
  getNextTargetCMDs(type: FakeImmortalModeTypeEm): WorldObject[] {
    return (objects().getNextCMDs() ?? []).filter(({ data }) =>
      type === Fox || type === Snake ? data.fakeBattleCmd : type === Weasel && data.moveCmd,
    );
  }

  resetMonster(cfg: Fortune): void {
    const [monsterId, goDieBehitCount, realFlag] = cfg.monsterSetChange;
    for (const { data, comps } of this.getNextTargetCMDs(cfg.fuYuanType)) {
      const fight = data.fakeBattleCmd;
      if (!fight) continue;
      Object.assign(fight, { monsterId, goDieBehitCount });
      // A flag of 0 leaves realFight as it was; 2 makes it true, and other values make it false.
      if (realFlag) fight.realFight = realFlag === REAL_FIGHT;
      fight.appearEff = cfg.monsterChangeEffect;
      fight.appearEffScale = cfg.monsterChangeEffectScale || 1;
      fight.exploreUIEffChange = cfg.exploreUiEffectChange;
      // The component has already read the command, so it has to take in the changed values.
      comps[0].init(fight);
    }
  }

  enterFoxMode(enable: boolean, cfg: Fortune): void {
    if (enable) this.resetMonster(cfg);
  }

  enterSnakeMode(enable: boolean, cfg: Fortune): void {
    this.resetMonster(cfg);
    this.switchUIEffect(enable, cfg);
  }

  enterWeaselMode(enable: boolean, cfg: Fortune): void {
    if (enable) this.createMapDropEff(cfg);
  }

  enterWidePig(enable: boolean, cfg: Fortune): void {
    if (enable) {
      // Pig joins the monsters of Fox with the gold of Weasel. getNextTargetCMDs finds nothing for
      // Pig itself, hence the copies with another type.
      this.resetMonster({ ...cfg, fuYuanType: Fox });
      this.createMapDropEff({ ...cfg, fuYuanType: Weasel });
    }
    worldMgr().setTimeScale(enable ? PIG_TIME_SCALE : 1);
  }

  heroImmortalAppear(enable: boolean, cfg: Fortune): void {
    const hero = objects().getFirstHeroObj();
    if (hero) hero.messages.xianren = enable ? cfg.fuYuanLogo : "";
  }

  refreshHeroImmortalDesc(): void {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    const { fuyuanId, fuyuanCount } = LevelMgr.getExploreChapterData();
    const row = VQExploreEventFuYuanTbl.getCfg(fuyuanId);
    SoundUtils.ins.fortuneBgm = row?.fuyuanBGM;
    // Must follow the line above, since the music is chosen anew from what is set there; without a
    // row that is undefined.
    SoundUtils.ins.recoverChapterMusic();
    hero.messages.xianrenDesc = row ? `${row.topWear}(剩${fuyuanCount}次)` : "";
  }

  resetHeroIdleAction(action: WorldObjectActionEm): void {
    const hero = objects().getFirstHeroObj();
    const name = WorldObjectActionEm[action];
    // The check runs before each point, and without this the same idle action would start over
    // every time.
    if (!hero?.data.skin || hero.data.skin.defaultAction === name) return;
    hero.data.skin.defaultAction = hero.messages.idleAction = name;
    act(hero, name, true);
  }

  async showUIEffect(id: number): Promise<void> {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    const effect = objects().addOneObject(
      { mainViewUIEffectCmd: { cfgId: id } },
      6,
      6,
      hero.mapIndex,
    );
    // Set before the first await. Snake calls switchUIEffect twice in a row, and the second call
    // must find this object instead of adding another.
    this._uiEffObjId = effect.id;
    await runSteps(effect);
  }

  refreshTanbaoBtnState(index?: keyof typeof ExploreBtnPage): void {
    if (LevelMgr.getStepPage() === ExploreBtnPage.Boss) return;
    VQAutoExploreMgr.ins.changeMainViewTanBaoState(ExploreBtnPage[index ?? "Normal"]);
  }

  /** Lays a point's gold along the hero's next ways. */
  createMapDropEff(cfg: Fortune): void {
    // Comes before the early return, so that heaps of an earlier point vanish even when no new
    // ones are laid.
    this.removeMapDrops();
    const [key, amount = 0] = cfg.goldSet?.[0] ?? [];
    if (!key || !this.laysGold) return;
    this._goldSet.currencyArr[0].key = key;
    this._mapDropTotalCurrency = amount;
    for (const { data, mapIndex } of this.getNextTargetCMDs(cfg.fuYuanType)) {
      if (!data.moveCmd || data.moveCmd.ownerOid) continue;
      for (const { x, y } of pointsAlong(data.moveCmd.polyline)) {
        // The callback reads id, which is assigned only after addOneObject has returned; it must
        // not be called before that.
        const interactive = { radius: [GOLD_REACH], onEnter: () => this.onMapDropInter(id) };
        // Each heap has its own copy of the skin, because onMapDropInter changes it.
        const { id } = objects().addOneObject({ skin: { ...GOLD }, interactive }, x, y, mapIndex);
        this._mapDropEffObjIds.push(id);
      }
    }
  }

  onMapDropInter(id: number): void {
    const left = this._mapDropEffObjIds;
    if (left.length === 0) return;
    // Rounded up, and the last heap takes what remains: 10 gold on 3 heaps gives 4, then 3 of the
    // 6 left, then 3. The shares add up to the total.
    const gold = Math.ceil(this._mapDropTotalCurrency / left.length);
    this._mapDropTotalCurrency -= gold;
    this._mapDropEffObjIds = left.filter((one) => one !== id);
    const drop = objects().getOneObjectById(id);
    if (!drop?.data.skin) return;
    drop.data.skin.playOnceAutoDestroy = true;
    // A heap that is still playing its end must not be entered a second time.
    if (drop.data.interactive) drop.data.interactive.disable = true;
    act(drop, WorldObjectActionEm[WorldObjectActionEm.die], false);
    this._goldSet.currencyArr[0].val = gold;
    if (!isSceneSeen()) return;
    const from = world().root.localToGlobal(drop.x, drop.y);
    VQFlyMgr.inst.flyItemIcon(this._goldSet, from.x, from.y);
  }

  /** The next scene of normal exploration takes the fortune up again. */
  clear(): void {
    objects().removeOneObjectById(this._uiEffObjId);
    this._uiEffObjId = 0;
    this.removeMapDrops();
    // Only Pig has changed the clock, so other fortunes leave it alone.
    if (this.running?.fuYuanType === Pig) worldMgr().setTimeScale(1);
    // With nothing running, the next check switches on without first switching off. The last
    // announced id stays, so the popup does not come again.
    this.running = SoundUtils.ins.fortuneBgm = undefined;
  }

  private switchFortune(enable: boolean, cfg: Fortune): void {
    const handler = FakeImmortalModeReg.getMode(cfg.fuYuanType);
    // A type without a handler still gets the effect, the logo and the idle action below.
    if (handler) this[handler](enable, cfg);
    this.switchUIEffect(enable, cfg);
    this.heroImmortalAppear(enable, cfg);
    const { idle, idle2 } = WorldObjectActionEm;
    this.resetHeroIdleAction(enable && cfg.Speed2x ? idle2 : idle);
    this.refreshTanbaoBtnState(enable ? "Fortune" : undefined);
  }

  /** The effect also goes with its room, and is then shown anew. */
  private switchUIEffect(enable: boolean, cfg: Fortune): void {
    if (!enable) objects().removeOneObjectById(this._uiEffObjId);
    else if (!objects().getOneObjectById(this._uiEffObjId))
      unawaited(this.showUIEffect(cfg.exploreUiEffectChange));
  }

  private removeMapDrops(): void {
    // splice empties the list before the removals, so no id is left to be removed twice.
    for (const id of this._mapDropEffObjIds.splice(0)) objects().removeOneObjectById(id);
    this._mapDropTotalCurrency = 0;
  }
}

/**
 * Gives a point every GOLD_GAP along the line, carrying the rest of the distance over its corners.
 * The start itself gets none, and a line shorter than the gap gives an empty list.
 */
function pointsAlong(line: readonly PointLike[]): PointLike[] {
  const points: PointLike[] = [];
  let ahead = GOLD_GAP;
  line.slice(1).forEach((to, at) => {
    const from = line[at];
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    for (; ahead <= length; ahead += GOLD_GAP)
      points.push({ x: lerp(from.x, to.x, ahead / length), y: lerp(from.y, to.y, ahead / length) });
    // What is left counts from the next corner. With stretches of 300 and 200, the first heap lies
    // at 210; ahead becomes 420 - 300 = 120, so the second lies 120 into the next stretch. It
    // stays above 0, so a stretch of length 0 is never divided by.
    ahead -= length;
  });
  return points;
}

declare module "../../../../game" {
  interface Game {
    FakePlayImmortalModeMgr: typeof FakePlayImmortalModeMgr;
  }
}
game.FakePlayImmortalModeMgr = FakePlayImmortalModeMgr;
