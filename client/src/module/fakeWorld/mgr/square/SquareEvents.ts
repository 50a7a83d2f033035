/*
 * Keeps the objects on the square in step with the server's list of events. A refresh first
 * removes what has changed or gone, then makes an object for each event not yet shown, choosing a
 * place and sending it where there is none. `_evtObjIdMap` and `shown`, both keyed by guid, gain
 * and lose their entries together, and an object takes a cell of the ground on creation that its
 * removal frees.
 */
import type { squareEvent } from "../../../../../message/vq/playModeData";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { VQMainLevelTbl, VQMonsterGroupTbl, VqExplorTriggeredBossTbl } from "../../../../tbl";
import { VQResUrlEm } from "../../../../VQDefines";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import { monsterTitleOf } from "../../../VQLevel/rules";
import { WorldObjectDirEm, WorldObjectTypeEm } from "../../FakeWorldDefines";
import { objects } from "../../scope";
import { MONSTER_SPEED } from "../../script/fight/monsters";
import { monsterSkin } from "../../worldObject/monsterSkin";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { WorldObjectData } from "../../worldObject/WorldObjectData";
import { isBossEvent, VQSquareDataMgr } from "../VQSquareDataMgr";
import { SquareGround } from "./SquareGround";

declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_EXPLORE_SQUARE_REMOVE_ONE]: [event: squareEvent];
  }
}

const HITS_TO_BEAT = 2;
/** Glows where a boss has yet to be found, and under him afterwards. */
const BOSS_AURA = "common/boss_aura";
/** Five monsters share a region, and a boss has to stand out among them. */
const SCALE = { monster: 0.72, boss: 1.3 };

/** Shows each event of the square as an object: a monster, the trace of a boss, or the boss. */
export class SquareEvents extends SquareGround {
  protected readonly _evtObjIdMap = new Map<string, number>();
  /** Each event as it was when its object was made. */
  protected readonly shown = new Map<string, squareEvent>();

  initEvtObjs(): void {
    // Removing deletes from the map being walked, which a Map allows; what is gone from it the
    // refresh makes anew.
    for (const event of this.shown.values()) this.removeOneEvtObj(event);
    this.refreshEvtObjs();
  }

  removeOneEvtObj(evt: squareEvent): void {
    const object = this.objectOf(evt);
    if (!object) return;
    this.freeCell(object);
    objects().removeOneObjectById(object.id);
    this._evtObjIdMap.delete(evt.guid);
    this.shown.delete(evt.guid);
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_REMOVE_ONE, evt);
  }

  createMonster(
    comps: WorldObjectData,
    tX: number,
    tY: number,
    monsterId: number,
    goDieCount: number,
  ): void {
    comps.fakeBattleCmd = {
      monsterId,
      goDieBehitCount: goDieCount,
      startTX: tX,
      startTY: tY,
      speed: MONSTER_SPEED,
      realFight: false,
    };
  }

  createJustStyle(comps: WorldObjectData, monsterId: number, defaultAction: string): void {
    const skin = monsterSkin(monsterId);
    // A copy, so that setting direction and action does not touch what `monsterSkin` returned.
    comps.skin = skin && { ...skin, hide: false, dir: WorldObjectDirEm.LeftDown, defaultAction };
  }

  changeEvtState(visible: boolean): void {
    for (const id of this._evtObjIdMap.values()) {
      const object = objects().getOneObjectById(id);
      // A monster's event has two objects, its own and the monster it refers to, and both must
      // change together.
      const monster = objects().getOneObjectById(object?.data.fakeBattleCmd?.monsterObjId ?? 0);
      for (const one of [object, monster]) {
        if (one?.data.skin) one.data.skin.hide = !visible;
        if (one) one.visible = visible;
      }
    }
  }

  protected objectOf({ guid }: squareEvent): WorldObject | undefined {
    return objects().getOneObjectById(this._evtObjIdMap.get(guid) ?? 0);
  }

  /** Brings the objects into line with the record. */
  protected refreshEvtObjs(): void {
    const { events, squareData } = VQSquareDataMgr.ins;
    for (const event of this.shown.values()) {
      // A trace whose boss has come out differs in `activate`, so it is removed here and made
      // again as the boss by the second loop.
      const isSame = squareData?.event[event.guid]?.activate === event.activate;
      // The monsters make room for a boss who comes out.
      if (!isSame || !(isBossEvent(event) || this.letMeSeeSee(event))) this.removeOneEvtObj(event);
    }
    for (const event of events) {
      if (this.shown.has(event.guid)) continue;
      // A place that fails the test is dropped, so that creation draws another and reports it.
      if (!this.letMeSeeSee(event)) event.x = event.y = null;
      this.createOneEvtObj(event);
    }
  }

  /** One without a place gets one, and the server keeps it. */
  protected createOneEvtObj(evt: squareEvent): void {
    if (evt.x === null || evt.y === null) {
      const [x, y] = isBossEvent(evt)
        ? this.getOneBossBornAreaPoint(evt.id)
        : this.getObjCreatePos();
      // The server keeps places relative to the room's origin: a point at 530.4 with the origin at
      // 500 is sent as 30.
      const start = this.fromRoom(0, 0);
      [evt.x, evt.y] = [Math.round(x - start.x), Math.round(y - start.y)];
      VQSquareDataMgr.ins.sendSquareEvtPosChangeMsg(evt.guid, evt.x, evt.y);
    }
    // Worked out from the rounded values, so the object stands where it will stand when made again
    // from the record.
    const pos = this.fromRoom(evt.x, evt.y);
    const cell = this.cellAt(pos);
    const comps: WorldObjectData = {};
    if (!isBossEvent(evt)) this.createMonster(comps, cell.x, cell.y, evt.id, HITS_TO_BEAT);
    else if (evt.activate) this.createBoss(comps, evt);
    else comps.skin = { path: VQResUrlEm.combatVFX + BOSS_AURA, isEffect: true, zOrder: -1 };
    const mapIndex = objects().getFirstHeroObj()?.mapIndex ?? 0;
    this._evtObjIdMap.set(evt.guid, objects().addOneObject(comps, pos.x, pos.y, mapIndex).id);
    // `createMonster` sets no `monsterObjId`, so the monster is looked up only once the object has
    // been added.
    const monster = objects().getOneObjectById(comps.fakeBattleCmd?.monsterObjId ?? 0);
    // One assignment sets both: a scale of 1 becomes 0.72 on the object and in its skin.
    if (monster?.data.skin) monster.data.skin.scale = monster.scale *= SCALE.monster;
    // A copy, because the record's own event may change in place and would then compare equal to
    // itself.
    this.shown.set(evt.guid, { ...evt });
    this.takeCell(pos);
  }

  private createBoss(comps: WorldObjectData, evt: squareEvent): void {
    const row = VqExplorTriggeredBossTbl.getCfg(evt.id);
    const fight = VQMainLevelTbl.getCfg(row?.bossFightId ?? 0);
    // Comes first, as the scale builds on the skin it sets: if that has none, 1 × 1.3 = 1.3.
    this.createJustStyle(comps, row?.bossId ?? 0, "idle");
    const scale = (comps.skin?.scale ?? 1) * SCALE.boss;
    comps.skin &&= { ...comps.skin, type: WorldObjectTypeEm.Monster, scale, auraVFX: BOSS_AURA };
    comps.click = { cb: () => VQSquareDataMgr.ins.goFightSquareBoss() };
    comps.monsterTitle = {
      id: monsterTitleOf(LevelMgr.getCurExploreData().curExploreChapterId),
      level: VQMonsterGroupTbl.getCfg(fight?.monsterGroup ?? 0)?.monsterLevel ?? 0,
    };
  }
}
