import { type Callback, runCallback } from "../../../../engine/core";
import { UI_VQArenaSettlementReplayView } from "../../../res/ui/VQArena";
import { FUIBase } from "../../manager/FGUI";

type Args = [
  isWin: number | boolean,
  onResult: Callback<[isAgain: boolean]>,
  /** Where the player is not one of the two. Fights between strangers count as won. */
  winner?: string,
];

/** The end of a replay, of whatever mode: once more, or out. */
export class VQArenaSettlementReplayView extends FUIBase<UI_VQArenaSettlementReplayView> {
  static override ui = UI_VQArenaSettlementReplayView;

  private onResult: Args[1] | undefined;

  override onAwake(): void {
    this.ui.m_btn_again.onClick(this, () => this.leave(true));
    this.ui.m_btn_exit.onClick(this, () => this.leave(false));
  }

  override onEnable([isWin, onResult, winner]: Args): void {
    this.onResult = onResult;
    this.ui.m_result.selectedIndex = isWin ? 0 : 1;
    this.ui.m_words.text = winner ? `${winner}赢了` : "回放结束";
  }

  private leave(isAgain: boolean): void {
    const { onResult } = this;
    this.onResult = undefined;
    this.close();
    if (onResult) runCallback(onResult, isAgain);
  }
}
