import { VQModelGuideType } from "../../../../message/enums";
import { game } from "../../../game";
import { VqMouldGuildMgr } from "../../VQNoviceGuide/VqMouldGuildMgr";
import type { TiledObject } from "../map/tiledMap";
import { FakeWorldObjectInitDataMgr } from "../mgr/FakeWorldObjectInitDataMgr";
import { ScriptDances } from "./ScriptDances";
import { WorldObjectCreateCount } from "./WorldObjectCreateCount";

const COUNTED_BY: Record<string, string | undefined> = {
  WorldObject_monster: "getMonsterData",
  WorldObject_mainLevel: "getMainLevelData",
};

/** The half of the object manager that plays the maps' scripts: packages, dances, and a point's result. */
export abstract class WorldScript extends ScriptDances {
  /** How many of each kind have been read in the room that is being loaded. */
  _rogueNewBoonCount = 0;
  _rogueTrapCount = 0;
  _rogueMonsterCount = 0;
  /** A result has been held back. */
  _reSendVQBattleMsg = false;
  _sendMsg: { battle: number; isWin: boolean } | undefined = undefined;

  refreshWorldObjectCount({ type, mapIndex }: TiledObject): void {
    const reader = COUNTED_BY[type];
    if (reader) WorldObjectCreateCount.addAdd(reader, mapIndex);
  }

  /** Keeps a point's result until the guild's guide is over. */
  holdBackVQBattleMsg(eventId: number): void {
    VqMouldGuildMgr.ins.setFlag(VQModelGuideType.Guild, eventId);
    this._reSendVQBattleMsg = true;
  }

  /** Sends the result that was held back, if the player still stands at its point. */
  reSendVQBattleMsg(isforce = false): void {
    if (!this._reSendVQBattleMsg && !isforce) return;
    const battle = VqMouldGuildMgr.ins.getFlag(VQModelGuideType.Guild);
    if (!battle) return;
    VqMouldGuildMgr.ins.setFlag(VQModelGuideType.Guild, 0);
    this._reSendVQBattleMsg = false;
    if (game.LevelMgr?.getCurExploreData().curExploreEventId !== battle) return;
    this._sendMsg = { battle, isWin: this.heroAlive };
    game.LevelMgr.sendVQBattleMsg(battle, this.heroAlive);
  }

  protected override forgetRoom(mapIndex: number): void {
    super.forgetRoom(mapIndex);
    WorldObjectCreateCount.forget(mapIndex);
  }

  protected override clearScript(): void {
    super.clearScript();
    WorldObjectCreateCount.clear();
    FakeWorldObjectInitDataMgr.clear();
  }
}
