/*
 * Announces the stage that begins with a picture, a title and a line of words, and closes when its
 * animation has ended. The hall opens it with the stage and the stone as arguments, so it reads
 * nothing from the running bout.
 */
import { GambleStoneStage as Stage } from "../../../message/enums";
import type { GambleStoneData } from "../../../message/vq/gambleStone";
import { UI_VQGambleStoneTransitionView } from "../../../res/ui/VQGambleStone";
import { FUIBase } from "../../manager/FGUI";
import { VQGambleJadeTbl, VQGambleStoneTbl } from "../../tbl";
import { isGain, stoneNumber } from "./rules";

/**
 * A stage that is not listed gets an empty title.
 */
const titles: Partial<Record<Stage, string>> = {
  [Stage.Sale]: "开拍",
  [Stage.Wait]: "落槌",
  [Stage.Process]: "开切",
  [Stage.End]: "收场",
};

/** Names the part of the bout that begins. It goes by itself, and no tap waits for it. */
export class VQGambleStoneTransitionView extends FUIBase<UI_VQGambleStoneTransitionView> {
  static override ui = UI_VQGambleStoneTransitionView;

  override onAwake(): void {
    this.ui.touchable = false;
  }

  override onEnable([stage, stone]: [stage: Stage, stone: GambleStoneData]): void {
    const { ui } = this;
    // Without a jade id above 0 the picture stays that of the stone, also at the end.
    const isOpen = stage === Stage.End && stone.gjId > 0;
    // Until the end the stone itself lies on the table.
    ui.m_light.visible = stage === Stage.End;
    ui.m_icon.url = isOpen
      ? VQGambleJadeTbl.getIcon(stone.gjId)
      : VQGambleStoneTbl.getIcon(stone.gsId);
    ui.m_title.title = titles[stage] ?? "";
    ui.m_words.title = wordsOn(stage, stone);
    ui.m_t0.play(() => this.close());
  }
}

/**
 * The order matters. A sale has no buyer yet, so it is answered first; after that an empty
 * nickname means that nobody bought the stone, and the lines below can count on a name.
 */
function wordsOn(stage: Stage, stone: GambleStoneData): string {
  const { nickname, buyNum } = stone;
  if (stage === Stage.Sale)
    return `第${stoneNumber(stone) + 1}场 ${VQGambleStoneTbl.getCfg(stone.gsId)?.pic ?? ""}`;
  if (!nickname) return "没人要，它自己滚回去了";
  if (stage === Stage.End) return `${nickname}${isGain(stone) ? "赚了" : "亏了"}`;
  return stage === Stage.Wait ? `${nickname} ${buyNum}玉币抢下` : "刀磨好了，都坐稳";
}
