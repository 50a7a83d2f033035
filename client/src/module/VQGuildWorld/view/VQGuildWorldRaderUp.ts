import { SoundEnum } from "../../../../message/enums";
import { UI_VQGuildWorldRaderUp } from "../../../../res/ui/VQGuildWorld";
import { FUIBase } from "../../../manager/FGUI";
import { VQGuildWorldExplore1Tbl } from "../../../tbl";
import { ScienceEffect } from "../../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../../VQGuildTechnology/VQGuildScienceMgr";

/** The player's radar has grown. */
export class VQGuildWorldRaderUp extends FUIBase<UI_VQGuildWorldRaderUp> {
  static override ui = UI_VQGuildWorldRaderUp;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onAwake(): void {
    this.ui.m_btn_up.onClick(this, this.onClosePanel);
  }

  override onEnable([, before, after]: [unused: undefined, before: number, after: number]): void {
    const { ui } = this;
    const [old, now] = [before, after].map((level) => VQGuildWorldExplore1Tbl.getCfg(level));
    ui.m_lab_old.text = `${before}级`;
    ui.m_lab_new.text = `${after}级`;
    const learned = VQGuildScienceMgr.ins.getEffect(ScienceEffect.RadarEvents);
    const lines: [string, number, number][] = [
      ["听得见的动静", (old?.rate ?? 0) + learned, (now?.rate ?? 0) + learned],
      ["存得下的探查", old?.strength ?? 0, now?.strength ?? 0],
    ];
    ui.m_list.setData(lines, ([title, from, to], cell) => {
      cell.m_title.text = title;
      cell.m_value.text = String(from);
      cell.m_next.text = String(to);
    });
  }
}
