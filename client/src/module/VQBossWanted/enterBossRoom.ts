import { timer } from "../../../../engine";
import { eTeamtype, FakeTricksTypeEm, FightEndCode } from "../../../message/enums";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQMainLevelTbl, VQMonsterGroupTbl } from "../../tbl";
import { checkCanFight, LINE_CUT_NOTICE, makeWay } from "../combat/fightFlow";
import { FakeGuildChapterMgr } from "../fakeWorld/mgr/FakeGuildChapterMgr";
import { tricks } from "../fakeWorld/scope";
import { BossWantedCmdComp } from "../fakeWorld/script/commands/BossWantedCmdComp";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { wayBack } from "../jump/wayBack";
import { PopupCtrl } from "../popup/PopupCtrl";
import type { BossListMgr } from "./BossListMgr";
import type { BossRow } from "./rules";

const CHECK_MS = 100;
const MAIN_SCREEN = [UINameConst.VQMainView.uiName, UINameConst.VQMainBottomView.uiName];
const FIGHTS: readonly eTeamtype[] = [eTeamtype.petMiJing, eTeamtype.BossTower];

/** Waits for the end of the fight. Who left a room without one waits for the next room's only. */
const comeback = {};

export type BossMode = BossListMgr & { openOrClose(opens: boolean): void };

/** Leads the hero into the boss's room. After the fight the list opens again. */
export function enterBossRoom(mode: BossMode, row: BossRow): void {
  if (!JumpView.mayEnterScene() || !makeWay()) return;
  const group = VQMonsterGroupTbl.getCfg(VQMainLevelTbl.getCfg(row.mainLevelId)?.monsterGroup ?? 0);
  mode.fight(row, () => {
    // The server has forgotten it since.
    if (GSMIns.isCatchingUp) return FloatEffect.upItems(LINE_CUT_NOTICE);
    const leadBack = wayBack();
    // While the list is open, the end of the fight would not lead out of the room.
    mode.openOrClose(false);
    BossWantedCmdComp.fightData = [row.id, group?.attAdj ?? 0, 0, row.type];
    const room = {
      roomPool: [row.roomId],
      soundId: row.soundId,
      showMonsters: [row.boss_id],
      bossWantedId: row.id,
    };
    JumpView.enterScene(() => tricks().enterWithOtherUserDatas(room, []));
    forgetLast();
    // A new connection knows nothing of the fight to which he is on his way. One that has begun ends by itself.
    GSMIns.on("close", comeback, () => {
      if (!tricks().checkType(FakeTricksTypeEm.GuildChapter) || !BossWantedCmdComp.fightData)
        return;
      // He may have left the room before the fight; a team's dungeon is of the same type.
      if (tricks().isInTeam()) return;
      // Another fight that has the screen tells it itself.
      if (checkCanFight()) FloatEffect.upItems(LINE_CUT_NOTICE);
      FakeGuildChapterMgr.endGuildChapter();
      E.ins.event(EventName.VQ_FIGHT_OVER, [FIGHTS[row.type ? 1 : 0], FightEndCode.Cancel, false]);
    });
    E.ins.on(EventName.VQ_FIGHT_OVER, comeback, (type) => {
      if (!FIGHTS.includes(type)) return;
      forgetLast();
      // The room is left when the last of the settlement's views has closed. Another fight may have the screen longer.
      timer.loop(CHECK_MS, comeback, () => {
        if (FakeGuildChapterMgr.chapterData || !checkCanFight()) return;
        timer.clearAll(comeback);
        const { topPageName } = FGUIManager.ins;
        const isCovered = !MAIN_SCREEN.includes(topPageName);
        const open = () => {
          mode.openOrClose(true);
          if (isCovered) FGUIManager.ins.bringForward(topPageName);
        };
        const { VQExploreLoadingView: loading } = UINameConst;
        const isPassing = PopupCtrl.ins.isBusy || topPageName === loading.uiName;
        // After a loss he may have followed an advice to another window already.
        if (isCovered && !isPassing) open();
        else leadBack(open);
      });
    });
  });
}

function forgetLast(): void {
  E.ins.offAllCaller(comeback);
  GSMIns.offAllCaller(comeback);
  timer.clearAll(comeback);
}
