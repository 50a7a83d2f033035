/*
 * Places the lantern board in an activity page. The page passes its enabling and disabling on to
 * the board, picks the level that the activity names, and claims the reward when the board calls
 * back.
 */
import {
  UI_VQActivityMiniGame3View,
  VQActivityMiniGame3Grid,
} from "../../../res/ui/VQActivityMiniGame3View";
import { VQActivityMiniGameYuansuTbl } from "../../tbl";
import { MiniGamePage } from "../VQActivity/view/minigame/MiniGamePage";
import { ElementBoard } from "./ElementBoard";
import { levelOf } from "./levels";

/** The lanterns of an activity: a level a day. */
export class VQActivityMiniGame3View extends MiniGamePage<UI_VQActivityMiniGame3View> {
  static override ui = UI_VQActivityMiniGame3View;

  private readonly board = new ElementBoard(this, VQActivityMiniGame3Grid, () => this.connectAll());

  override onAwake(): void {
    super.onAwake();
    this.board.wrap(this.ui.m_board);
  }

  override onEnable(): void {
    this.board.enable();
    super.onEnable();
  }

  override onDisable(): void {
    this.board.disable();
  }

  protected get isDue(): boolean {
    return this.board.isDue;
  }

  protected playLevel(): void {
    // Without a configuration the id is 0, and levelOf starts from the first row when no row has
    // the id asked for.
    const level = levelOf(VQActivityMiniGameYuansuTbl.getAllCfg(), this.miniCFG?.gameid ?? 0);
    if (level) this.board.show(level);
  }

  private connectAll(): void {
    this.claimSolved("连接完毕！");
  }
}
