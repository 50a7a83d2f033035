/*
 * Plays the day's box puzzle inside the activity page. The base class picks the level and calls
 * `playLevel`, which builds the map; when the game reports it solved, the notice of the base class
 * claims it. While the game says that a solved level is due, the base class neither changes nor
 * skips the level.
 */
import {
  UI_VQActivityMiniGameSokobanView,
  VQActivityMiniGameSokobanBoxItem,
  VQActivityMiniGameSokobanPlayerItem,
} from "../../../../../res/ui/VQSokoban";
import { VQActivityMiniGameTXZTbl } from "../../../../tbl";
import { levelFrom } from "../../../VQSokoban/levels";
import { SokobanGame } from "../../../VQSokoban/SokobanGame";
import { MiniGamePage } from "./MiniGamePage";

/** The box puzzle as an activity: a level a day. */
export class VQActivityMiniGameSokobanView extends MiniGamePage<UI_VQActivityMiniGameSokobanView> {
  static override ui = UI_VQActivityMiniGameSokobanView;

  readonly game = new SokobanGame({
    player: VQActivityMiniGameSokobanPlayerItem,
    box: VQActivityMiniGameSokobanBoxItem,
    levelOf: (id) => VQActivityMiniGameTXZTbl.getCfg(id)?.level,
    onSolved: () => this.onGameWin(),
  });

  override onAwake(): void {
    super.onAwake();
    this.game.wrap(this.ui.m_table);
  }

  override onEnable(): void {
    // The game is switched on before the base class takes over, where a finished level is dropped.
    this.game.enable();
    super.onEnable();
  }

  override onDisable(): void {
    this.game.disable();
  }

  protected get isDue(): boolean {
    return this.game.isDue;
  }

  onGameWin(): void {
    this.claimSolved("解谜完成!");
  }

  protected playLevel(): void {
    // Without a chosen level, game 1 is looked up; if no level is found, the table stays as it is.
    const level = levelFrom(VQActivityMiniGameTXZTbl.getAllCfg(), this.miniCFG?.gameid ?? 1);
    if (level) this.game.createMap(level);
  }
}
