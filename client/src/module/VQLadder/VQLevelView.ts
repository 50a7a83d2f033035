/*
 * Feeds the shared ladder page with the main levels, from the player's own progress record. The
 * progress goes into fields first, and the rows, the hero's place and the title of the reward
 * follow from them. A claim is sent to the server, and the controller, which listens for the same
 * message, adds the level to the claimed ones.
 */
import { VQ_MainLevelExtrareward_Msg } from "../../../message/game/PlayerLevelMsg";
import { UI_VQLevelView } from "../../../res/ui/VQLevelLayerView";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { VQMainLevelTbl } from "../../tbl";
import { FGFightMainLevel } from "../combat/manager/FGFightMainLevel";
import { FromEm } from "../VQFight/FightEnum";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { LadderPage, LEVELS_AHEAD } from "./LadderPage";
import { isLevelCleared, nextLevelReward } from "./rules";
import type { RungLook } from "./rungs";

/** The stairway of the main levels. */
export class VQLevelView extends LadderPage<VQMainLevelTbl> {
  static override ui = UI_VQLevelView;

  _levelId = 0;
  /** The first level whose extra reward is not claimed; 0 when there is none. */
  _showRewardId = 0;

  protected readonly from = FromEm.MainLevel;

  override onEnable(): void {
    this.start(VQReddotConst.levelReward, VQReddotConst.levelFight);
  }

  protected readProgress(): void {
    const { playerData } = DC.selfVo;
    this._levelId = playerData.mainLevelId;
    this._cfg = VQMainLevelTbl.getCfg(this._levelId);
    // The current level counts as cleared just at the end of the ladder, where it stays current
    // after its win.
    this._isMax = isLevelCleared(playerData, this._levelId);
    this._showRewardId = nextLevelReward(playerData)?.task_id ?? 0;
  }

  protected rowsInView(): VQMainLevelTbl[] {
    // The ids run downwards, from LEVELS_AHEAD above the current level to one below it, so the
    // highest comes first in the list.
    const ids = Array.from(
      { length: LEVELS_AHEAD + 2 },
      (_, at) => this._levelId + LEVELS_AHEAD - at,
    );
    // Ids beyond either end of the table have no row and drop out: at level 1 the id 0 is missing,
    // and at 145, the last, just 145 and 144 remain.
    return ids.flatMap((id) => VQMainLevelTbl.getCfg(id) ?? []);
  }

  protected lookOf({ id }: VQMainLevelTbl): RungLook {
    const { playerData } = DC.selfVo;
    const hasHero = id === this._levelId;
    return {
      state: isLevelCleared(playerData, id) ? "cleared" : hasHero ? "current" : "ahead",
      ground: `dynamic/ui/VQLevel/landing_${id <= this._levelId ? "lit" : "dark"}.png`,
      hasHero,
      isClaimed: playerData.mainLevelExtrareward.includes(id),
    };
  }

  protected fightOf(id: number): FGFightMainLevel {
    return new FGFightMainLevel(id);
  }

  protected rewardTitle(): string {
    return this._showRewardId ? `第${this._showRewardId}关` : "";
  }

  protected takeOrPreview(): void {
    const { _showRewardId: mainLevelId } = this;
    if (!isLevelCleared(DC.selfVo.playerData, mainLevelId)) return this.preview(mainLevelId);
    const claim = VQ_MainLevelExtrareward_Msg.with({ mainLevelId });
    askRecord(this, claim, { answer: VQ_MainLevelExtrareward_Msg });
  }
}
