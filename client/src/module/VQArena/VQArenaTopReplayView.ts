/*
 * Asks the server for a log of fights each time the window is enabled, and lists them with both
 * players, the winning side and how long ago it was. A click on a row hands that fight to
 * ArenaReplay, together with reopen, which leads back to the arena's main window and then to this
 * list. The rows are drawn by plain functions outside the class, which take all they need from the
 * fight and from DC.selfVo.
 */
import { enumArenaType } from "../../../message/enums";
import {
  ArenaDianFengLogC2GS,
  ArenaDianFengLogGS2C,
  type ArenaDianFengLogUserData,
  type ArenaUserData,
} from "../../../message/game/ArenaMsg";
import { type PeakRow, UI_VQArenaTopReplayView } from "../../../res/ui/VQArena";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { DateUtil } from "../../utils/DateUitl";
import { ArenaReplay } from "./ArenaReplay";

/** The fights of the best, to look on. */
export class VQArenaTopReplayView extends FUIBase<UI_VQArenaTopReplayView> {
  static override ui = UI_VQArenaTopReplayView;

  /** It begins anew: whoever comes back to his phone finds older fights, and others. */
  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  private listAni!: VQListAni;

  override onAwake(): void {
    this.listAni = new VQListAni(this.ui.m_list);
    this.listAni.onAwake();
  }

  override onEnable(): void {
    askRecord(this, new ArenaDianFengLogC2GS(), { answer: ArenaDianFengLogGS2C }, (reply) =>
      this.onTopLogBack(reply),
    );
  }

  override onDestroy(): void {
    this.listAni.onDestroy();
  }

  private onTopLogBack(reply: ArenaDianFengLogGS2C): void {
    const { logUserList } = reply.copyOne();
    // An empty log shows this notice; the list is then set to no rows.
    this.ui.m_none.visible = logUserList.length === 0;
    this.ui.m_list.setData(logUserList, renderFight);
    this.listAni.onEnable();
  }
}

function renderFight(fight: ArenaDianFengLogUserData, cell: PeakRow): void {
  const { attacker, defender, isWin, createIime, fightuuid } = fight;
  const { username: own } = DC.selfVo;
  // isWin is told from the attacker's side, so false means that the defender won.
  const winner = isWin ? attacker : defender;
  const isOwn = attacker.username === own || defender.username === own;
  // The replay gets isWin from the player's own side instead. If he defended and the attacker
  // lost, the log says false and true is handed on. In a fight between two others it is false
  // whoever won, and the winner's nickname goes along to tell it.
  const watch = () =>
    ArenaReplay.ins.play(
      {
        fightuuid,
        isWin: winner.username === own,
        winner: isOwn ? undefined : winner.nickname,
        owner: attacker.username,
        selfScore: attacker.arenaScore,
        score: defender.arenaScore,
      },
      reopen,
    );
  // The attacker stands on the left in every row, which is why isWin below can be read as a win of
  // the left.
  showSide(cell.m_left, attacker);
  showSide(cell.m_right, defender);
  cell.m_mark.title = isWin ? "左胜" : "右胜";
  cell.m_when.text = DateUtil.pastTimeDesc(createIime);
  cell.setClick(watch);
}

function showSide(side: PeakRow["m_left"], player: ArenaUserData): void {
  const { headIcon, cLv, sex, nickname, arenaRank } = player;
  side.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
  // A rank of 0 or less is left out: rank 3 gives "3. " before the name, rank 0 the bare name.
  side.m_name.text = arenaRank > 0 ? `${arenaRank}. ${nickname}` : nickname;
}

function reopen(): void {
  const windows = FGUIManager.ins;
  windows.leadBack(UINameConst.VQArenaMainView, { args: [enumArenaType.common] });
  windows.leadBack(UINameConst.VQArenaTopReplayView, {
    showAni: enumWindowAniType.Scale,
  });
}
