/*
 * Lists the player's guesses on two tabs and lets him claim what a right guess has won. The rows
 * come straight from `guessArr` in the hall's data, sorted onto a tab by the running stone and the
 * stage of each guess. A claim is only sent from here: the rows change when the reply has replaced
 * the list in the data and its event has been fired.
 */
import { eCmdType } from "../../../message/commands";
import { GambleStoneStage } from "../../../message/enums";
import type { GambleStoneGuessData } from "../../../message/vq/gambleStone";
import { UI_VQGambleStoneGuessView } from "../../../res/ui/VQGambleStone";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGambleJadeTbl, VQGambleStoneTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { Guess, isGain, isRight, settingsOf, stoneNumber } from "./rules";
import { VQGambleStoneData } from "./VQGambleStoneData";
import { VQGambleStoneNet } from "./VQGambleStoneNet";

type Cell = UI_VQGambleStoneGuessView["m_list"]["cells"][number];

/** What the player has guessed, in the running bout and before it, and what that has won. */
export class VQGambleStoneGuessView extends FUIBase<UI_VQGambleStoneGuessView> {
  static override ui = UI_VQGambleStoneGuessView;

  protected override readonly follows = [
    EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED,
    EventName.VQ_GAMBLE_STONE_DATA_CHANGED,
  ];

  private readonly hall = VQGambleStoneData.ins;

  override onAwake(): void {
    const { ui } = this;
    const cfg = settingsOf(this.hall.setting?.setId);
    ui.m_c1.onChanged(this, this.redraw);
    ui.m_rewards.show(cfg.guessreward);
    ui.m_cost.show(cfg.guessgold);
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.gambleStoneGuessTab0);
    VQReddotManager.ins.bindReddot(ui.m_tab1.m_red, VQReddotConst.gambleStoneGuessTab1);
  }

  override onEnable(): void {
    const hasWon = VQReddotManager.ins.getReddotCount(VQReddotConst.gambleStoneGuessTab1) > 0;
    // Tab 1 opens when no stone is running or a won guess is still to be claimed. With a stone on
    // the table and a count of 0 the expression is false, which gives tab 0.
    this.ui.m_c1.selectedIndex = Number(!this.hall.gsData || hasWon);
    // Needed even after the index is set, since an index that stays the same raises no change.
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, hall } = this;
    // Undefined without a running stone. Then every guess differs from it, so tab 1 lists them all
    // and tab 0 is empty.
    const running = hall.gsData?.sT;
    const isPast = ui.m_c1.selectedIndex === 1;
    // The running bout's stays until the next stone; once decided, its claim calls from the second tab.
    const shown = hall.guessArr.filter(({ sT, stage }) =>
      isPast ? sT !== running || stage >= GambleStoneStage.Show : sT === running,
    );
    ui.m_isEmpty.selectedIndex = Number(shown.length === 0);
    ui.m_list.setData(shown, (guess, cell) => this.drawGuess(guess, cell));
  }

  private drawGuess(guess: GambleStoneGuessData, cell: Cell): void {
    // Relies on the order of the stage numbers: from `Show` on, the jade and its worth are known.
    const isOver = guess.stage >= GambleStoneStage.Show;
    const hasWon = isRight(guess);
    cell.m_icon.url = isOver
      ? VQGambleJadeTbl.getIcon(guess.gjId)
      : VQGambleStoneTbl.getIcon(guess.gsId);
    cell.m_title.text = `第${stoneNumber(guess) + 1}场 ${VQGambleStoneTbl.getCfg(guess.gsId)?.pic ?? ""}`;
    cell.m_price.text = `${guess.nickname} ${guess.buyNum}玉币买下`;
    cell.m_worth.text = isOver
      ? `切出来值${guess.jiazhi}，${isGain(guess) ? "赚" : "亏"}了`
      : "还没切完";
    cell.m_guess.title = guess.val === Guess.Gain ? "猜赚" : "猜亏";
    // 0 is not won, 1 is won and still to be claimed (status 0), 2 is claimed (status 1).
    cell.m_state.selectedIndex = hasWon ? 1 + guess.status : 0;
    cell.m_btn_get.visible = hasWon;
    cell.m_btn_get.show({ reached: hasWon, claimed: guess.status === 1 }, () =>
      VQGambleStoneNet.ins.send(eCmdType.gambleStone6, { strvalue: [guess.stoneId] }),
    );
  }
}
