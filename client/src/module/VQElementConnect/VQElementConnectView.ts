/*
 * Shows the lantern puzzle of a side line in a window of its own. Opening stores the side line's
 * id, from which the puzzle's texts, background, level and skip item are looked up. When the board
 * is joined, a notice follows, and then the side line is finished and the window closed.
 */
import { UI_VQElementConnectView, VQMiniGame3Grid } from "../../../res/ui/VQMiniGame3";
import { FUIBase } from "../../manager/FGUI";
import { VQMiniGameYuansuTbl } from "../../tbl";
import {
  finishSideLine,
  puzzleOf,
  showSkipItem,
  SKIP_EVENTS,
  showSolved,
  skipSideLine,
} from "../mini-games/puzzles";
import { ElementBoard } from "./ElementBoard";
import { levelOf } from "./levels";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 5202;

const FIRST_LEVEL = 1;

/** The lanterns of a side line. */
export class VQElementConnectView extends FUIBase<UI_VQElementConnectView> {
  static override ui = UI_VQElementConnectView;
  override blockOther = true;

  protected override readonly follows = SKIP_EVENTS;

  private readonly board = new ElementBoard(this, VQMiniGame3Grid, () => this.connectAll());
  /** The side line; 0 without one. */
  private _evtId = 0;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onCloseSelf);
    this.ui.m_btn_rules.onClick(this, () => showRules(RULES));
    this.ui.m_skip.onClick(this, this.jumpJump);
    this.board.wrap(this.ui.m_board);
  }

  override onEnable(evtId = 0): void {
    this._evtId = evtId;
    this.board.enable();
    this.refreshView();
  }

  /** The game goes on; only what the way past it costs may change. */
  protected override redraw(): void {
    // Calling refreshView here would lay out the level again and lose the lines drawn so far.
    this.refreshItem();
  }

  override onDisable(): void {
    this.board.disable();
  }

  refreshItem(): void {
    showSkipItem(this.ui.m_skip, puzzleOf(this._evtId)?.skipItem[0]);
  }

  private refreshView(): void {
    const { ui } = this;
    const puzzle = puzzleOf(this._evtId);
    ui.m_bg.url = `dynamic/ui/uibg/${puzzle?.bg ?? "view-river"}.png`;
    ui.m_title.text = puzzle?.title ?? "连灯";
    ui.m_desc.text = puzzle?.desc ?? "";
    this.refreshItem();
    // An id without a puzzle still gives a playable board: the first level, under the default
    // title and background.
    const level = levelOf(VQMiniGameYuansuTbl.getAllCfg(), puzzle?.gameId ?? FIRST_LEVEL);
    if (level) this.board.show(level);
  }

  private connectAll(): void {
    showSolved("连接完毕！", () => {
      // With id 0 there is nothing to finish, and the window merely closes.
      if (this._evtId) finishSideLine(this._evtId);
      this.onCloseSelf();
    });
  }

  private jumpJump(): void {
    // Once the board is joined and its notice is due, the puzzle counts as solved and can no
    // longer be skipped.
    if (!this.board.isDue) skipSideLine(this, this._evtId, this.ui.m_board);
  }

  private onCloseSelf(): void {
    this.close();
  }
}
