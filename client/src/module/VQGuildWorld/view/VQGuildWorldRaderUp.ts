/*
 * Compares two radar levels, given as the second and third opening arguments, and lists what has
 * improved. Each gain is a title with the old and the new value as text; pairs that read the same
 * are left out.
 */
import { SoundEnum } from "../../../../message/enums";
import { UI_VQGuildWorldRaderUp } from "../../../../res/ui/VQGuildWorld";
import { FUIBase } from "../../../manager/FGUI";
import { VQGuildWorldExplore1Tbl } from "../../../tbl";
import { ScienceEffect } from "../../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../../VQGuildTechnology/VQGuildScienceMgr";

/** 珍 */
const RARE = 4;

/** The player's radar has grown. */
export class VQGuildWorldRaderUp extends FUIBase<UI_VQGuildWorldRaderUp> {
  static override ui = UI_VQGuildWorldRaderUp;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onAwake(): void {
    this.ui.m_btn_up.onClick(this, this.onClosePanel);
  }

  override onEnable([, before, after]: [unused: undefined, before: number, after: number]): void {
    const { ui } = this;
    // A level without a row yields undefined, and its values then count as 0.
    const [old, now] = [before, after].map((level) => VQGuildWorldExplore1Tbl.getCfg(level));
    ui.m_lab_old.text = `${before}级`;
    ui.m_lab_new.text = `${after}级`;
    // The bonus from research is added to both sides, so it changes the numbers shown but not
    // whether the line appears.
    const learned = VQGuildScienceMgr.ins.getEffect(ScienceEffect.RadarEvents);
    const gains: [string, string, string][] = [
      ["听得见的动静", `${(old?.rate ?? 0) + learned}`, `${(now?.rate ?? 0) + learned}`],
      ["存得下的探查", `${old?.strength ?? 0}`, `${now?.strength ?? 0}`],
      ["珍奇的机会", rareShare(old), rareShare(now)],
    ];
    const lines = gains.filter(([, from, to]) => from !== to);
    ui.m_list.setData(lines, ([title, from, to], cell) => {
      cell.m_title.text = title;
      cell.m_value.text = from;
      cell.m_next.text = to;
    });
  }
}

function rareShare(row: VQGuildWorldExplore1Tbl | undefined): string {
  const rates = row?.qualityrate ?? [];
  const sum = (pairs: typeof rates) => pairs.reduce((all, [, weight]) => all + weight, 0);
  // Weights of 70, 25 and 5 for the qualities 3, 4 and 5 give 30 of 100, so 30%. Without weights
  // the divisor is 1 and the share 0%.
  const rare = sum(rates.filter(([quality]) => quality >= RARE));
  return `${Math.round((100 * rare) / (sum(rates) || 1))}%`;
}
