/*
 * Shows the rounds of one pairing and starts the replay of the round that is tapped. Opening the
 * view keeps a copy of its arguments and fills both sides, the score and the rows. A tap then
 * leaves the outcome and the pairing in VQGuildGVGMgr, which plays the fight and uses the pairing
 * to lead the player back here.
 */
import { BoutWinner } from "../../../message/enums";
import { UI_VQGuildGVGFightRecordOneView } from "../../../res/ui/VQGuildGVG";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { FIGHTS_TO_WIN } from "./rules";
import { type BoutArgs, VQGuildGVGMgr } from "./VQGuildGVGMgr";
import { showSide, winsOf } from "./VQGuildGVGUtils";

const ROUND_NAMES = ["第一回", "第二回", "第三回"];
const [UNNEEDED, FOUGHT, UNKEPT] = [0, 1, 2];

/** The fights of one pairing, each of which can be watched again. */
export class VQGuildGVGFightRecordOneView extends FUIBase<UI_VQGuildGVGFightRecordOneView> {
  static override ui = UI_VQGuildGVGFightRecordOneView;

  private shown: BoutArgs | undefined;

  override onEnable(args: BoutArgs): void {
    this.shown = [...args];
    const [bout, first, second] = args;
    const { ui } = this;
    showSide(ui.m_left, bout.firstUser, first);
    showSide(ui.m_right, bout.secondUser, second);
    ui.m_result.setVars({
      left: winsOf(bout, BoutWinner.First),
      right: winsOf(bout, BoutWinner.Second),
    });
    ui.m_list.setData(ROUND_NAMES, (name, cell, round) => {
      const hasFight = bout.win[round] !== BoutWinner.None;
      const winner = bout.win[round] === BoutWinner.First ? bout.firstUser : bout.secondUser;
      cell.m_round.text = name;
      cell.m_winner.text = hasFight
        ? `${winner.nickname}赢了`
        : `先赢${FIGHTS_TO_WIN}回，这一回不用打`;
      // A decided round without a fight id gets UNKEPT: its winner is known, but there is no
      // record to name.
      cell.m_state.selectedIndex = hasFight ? (bout.fightGUID[round] ? FOUGHT : UNKEPT) : UNNEEDED;
      cell.m_rowBg.state = hasFight ? "normal" : "done";
      cell.m_btn_replay.setClick(() => this.replay(round));
    });
  }

  private replay(round: number): void {
    if (!this.shown) return;
    const [{ fightGUID, win, firstUser, secondUser }, first, second] = this.shown;
    const mgr = VQGuildGVGMgr.ins;
    const own = [first, second].findIndex(({ fId }) => fId === mgr.gvgCurrData?.fId);
    const isFirst = win[round] === BoutWinner.First;
    const isHisOwn = [firstUser, secondUser].some(
      ({ username }) => username === DC.selfVo.username,
    );
    // If the own guild is second, own is 1, so a win of the second side gives false === false, a
    // victory. With neither guild his own, it counts as won.
    mgr.isWin = own < 0 || isFirst === (own === 0);
    mgr.winner = isHisOwn ? undefined : (isFirst ? firstUser : secondUser).nickname;
    // All three fields must be set before the request, because a replay already held starts within
    // that call and reads isWin and winner at once.
    mgr.lastOpenDataArr = this.shown;
    mgr.sendFightRecord(fightGUID[round]);
  }
}
