/*
 * Runs the box puzzle of a side line as a window around a `SokobanGame`. Waking ties the game to
 * the table and sets the buttons; each opening then takes an event id, looks up its puzzle row for
 * the texts and background, and lays out a level. The window leaves by two paths: the game reports
 * a solved board, which leads through the dialog to the finish of the side line, or the skip
 * button leads past the puzzle. Both act on the event id stored at opening.
 */
import { SokobanBoxItem, SokobanPlayerItem, UI_VQSokobanView } from "../../../res/ui/VQSokoban";
import { FUIBase } from "../../manager/FGUI";
import { type VQExploreSideEventMinigameTbl, VQMiniGameTXZTbl } from "../../tbl";
import {
  finishSideLine,
  puzzleOf,
  showSkipItem,
  SKIP_EVENTS,
  showSolved,
  skipSideLine,
} from "../mini-games/puzzles";
import { levelFrom } from "./levels";
import { SokobanGame } from "./SokobanGame";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 5201;

/** The box puzzle of a side line, whose id is its argument. */
export class VQSokobanView extends FUIBase<UI_VQSokobanView> {
  static override ui = UI_VQSokobanView;
  override blockOther = true;

  protected override readonly follows = SKIP_EVENTS;

  _evtId = 0;
  _miniCFG: VQExploreSideEventMinigameTbl | undefined;

  readonly game = new SokobanGame({
    player: SokobanPlayerItem,
    box: SokobanBoxItem,
    levelOf: (id) => VQMiniGameTXZTbl.getCfg(id)?.level,
    // With event id 0, as when the window opens without an argument, a solved board settles
    // nothing, since no side line belongs to it.
    onSolved: () => this._evtId && this.onGameWin(),
  });

  override onAwake(): void {
    this.game.wrap(this.ui.m_table);
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_btn_rules.onClick(this, () => showRules(RULES));
    this.ui.m_skip.onClick(this, this.jumpJump);
  }

  override onEnable(evtId?: number): void {
    const { ui } = this;
    this._evtId = evtId ?? 0;
    this._miniCFG = puzzleOf(evtId);
    ui.m_bg.url = `dynamic/ui/uibg/${this._miniCFG?.bg ?? "view-forest"}.png`;
    ui.m_title.text = this._miniCFG?.title ?? "推箱子";
    ui.m_desc.text = this._miniCFG?.desc ?? "";
    this.game.enable();
    this.refreshItem();
    // Without a puzzle row the search begins at id 1. `levelFrom` may return a later level than
    // the one asked for, and undefined only when no row can be played; then no board is laid out
    // here.
    const level = levelFrom(VQMiniGameTXZTbl.getAllCfg(), this._miniCFG?.gameId ?? 1);
    if (level) this.game.createMap(level);
  }

  /** The game goes on; only what the way past it costs may change. */
  protected override redraw(): void {
    this.refreshItem();
  }

  override onDisable(): void {
    this.game.disable();
  }

  refreshItem(): void {
    showSkipItem(this.ui.m_skip, this._miniCFG?.skipItem[0]);
  }

  jumpJump(): void {
    // A tap on skip is ignored while the game's `_lock` is set.
    if (!this.game._lock) skipSideLine(this, this._evtId, this.ui.m_table);
  }

  onGameWin(): void {
    showSolved("解谜完成!", () => {
      // The side line is finished in the dialog's callback, not when the last box lands, and the
      // window closes after that.
      finishSideLine(this._evtId);
      this.close();
    });
  }
}
