/*
 * Shows the next open circuit with its prize, and starts the puzzle for it. The circuit comes from
 * the server's record or from the last one reported here, whichever is further. A solved board is
 * claimed at once and the page moves on without waiting, while a skip waits for the answer. Both
 * send the same kind of request, built in one place.
 */
import { UI_VQActivityDianluView } from "../../../../../res/ui/Dianlu";
import { signURL } from "../../../../../res/ui/VQCommon";
import { enumWindowAniType } from "../../../../manager/FGUI";
import { DianluLevelTbl } from "../../../../tbl";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { claimLevel } from "../../../mini-games/puzzles";
import { LevelClaim } from "../../../mini-games/rules";
import { FestivalPassPage } from "../../../VQActivityPass/FestivalPassPage";
import { CIRCUIT_SKIP, CircuitAction, dianluOf } from "../../../waterpipe/rules/activity";
import { WaterPipeCtrl } from "../../../waterpipe/WaterPipeCtrl";
import type { WaterPipeView } from "../../../waterpipe/WaterPipeView";
import { VQActivityNet } from "../../VQActivityNet";

/** The pipe circuits as an activity: one after another, with rewards on two tracks for their points. */
export class VQActivityDianluView extends FestivalPassPage<UI_VQActivityDianluView> {
  static override ui = UI_VQActivityDianluView;

  /** Each circuit brings some oil tickets. */
  protected override readonly unit = "张";
  /** The last circuit that he has reported, of which the record may not know yet. */
  private reported = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_play.onClick(this, this.play);
  }

  protected override show(): void {
    super.show();
    const { ui, next } = this;
    ui.m_prop.url = signURL("lantern");
    ui.m_btn_play.title = next ? `接第${next.id}路` : "全接通了";
    ui.m_btn_play.grayed = !next;
    ui.m_prize.show(next?.reward);
  }

  private get next(): DianluLevelTbl | undefined {
    // With the record at 4 and circuit 5 just reported, this gives 5, so circuit 6 is offered
    // before the record catches up. Past the last row there is no next circuit, and the button
    // turns grey.
    const done = Math.max(dianluOf(this._activityData).level, this.reported);
    return DianluLevelTbl.getCfg(done + 1);
  }

  private play(): void {
    // The row is held for the callbacks below: once `reported` is set, the getter would already
    // give the following circuit.
    const { next } = this;
    if (!next) return FloatEffect.upItems(this.ui.m_btn_play.title);
    const begin = (view: WaterPipeView) =>
      view.begin({
        level: next.id,
        skip: CIRCUIT_SKIP,
        onSolved: (board) => {
          this.reported = next.id;
          this.redrawLater();
          claimLevel(
            this.requestFor(LevelClaim.Solved, next.id, board),
            (data) => dianluOf(data).level < next.id,
          );
        },
        onSkip: (isPaid) => this.skip(isPaid ? LevelClaim.Paid : LevelClaim.Skipped, next.id, view),
      });
    WaterPipeCtrl.ins.openOrCloseView(true, true, begin, enumWindowAniType.Scale);
  }

  /** The puzzle stays open until the server has let it pass. */
  private skip(claim: LevelClaim, level: number, puzzle: WaterPipeView): void {
    // A skip leaves `reported` alone, so the next circuit opens only through the record. The
    // player may have closed the puzzle before the answer comes, hence the check before the reset.
    VQActivityNet.ins.askFor(
      this,
      this.requestFor(claim, level),
      () => puzzle.close(),
      () => puzzle.isOpening && puzzle.reset(),
    );
  }

  private requestFor(
    claim: LevelClaim,
    level: number,
    board: number[][] = [],
  ): [aid: number, a2Id: number, type: number, text: string] {
    const [child] = this._activityData.children;
    // The board's rows are joined by slashes and its cells by commas: [[1, 2], [3, 4]] becomes
    // "1,2/3,4". A skip has no board and leaves the third field empty.
    const text = [claim, level, board.map(String).join("/")].join(";");
    return [this._node.id, child.cfgId, CircuitAction.Level, text];
  }
}
