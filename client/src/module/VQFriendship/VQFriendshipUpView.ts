/*
 * Tells of one change to a partner, in words that depend on the action. The new level and star
 * come from the record, so it must be updated before the panel opens; the old level comes in with
 * `FriendshipNews`.
 */
import { LedgerAction, SoundEnum } from "../../../message/enums";
import { UI_VQFriendshipUpView } from "../../../res/ui/VQFriendship";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQFriendshipLedgerTbl, VQFriendshipStarTbl, VQFriendshipStoryTbl } from "../../tbl";
import { figureURL, getPropStr, setStarList } from "./looks";
import { levelOf } from "./rules";
import { levelProps, starProps } from "./rules/growth";

const RISE_SOUND = 10149;
/**
 * Actions without an entry, such as `Give`, fall back to the general banner in `onEnable`.
 */
const BANNERS: Partial<Record<LedgerAction, string>> = {
  [LedgerAction.Unlock]: "新伙伴",
  [LedgerAction.Star]: "升星成功",
};

export interface FriendshipNews {
  partner: number;
  action: LedgerAction;
  /**
   * Used for `Give`, to show the step and to find stories that were passed.
   */
  lvBefore: number;
}

/** A partner has joined, grown closer or won a star. */
export class VQFriendshipUpView extends FUIBase<UI_VQFriendshipUpView> {
  static override ui = UI_VQFriendshipUpView;

  override onEnable({ partner: id, action, lvBefore }: FriendshipNews): void {
    const { ui } = this;
    const row = VQFriendshipLedgerTbl.getCfg(id);
    const { lv, star } = DC.selfVo.flData.dic[id];
    const skill = VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, star);
    this.openSoundId =
      action === LedgerAction.Give ? RISE_SOUND : SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;
    ui.m_banner.text = BANNERS[action] ?? "更亲近了";
    ui.m_figure.url = row ? figureURL(row) : "";
    ui.m_stars.visible = action === LedgerAction.Star;
    setStarList(ui.m_stars, star, true);
    if (action === LedgerAction.Give) {
      // The old level is left out and the new one counts: from 3 to 5, a story at 4 or 5 is
      // announced, one at 3 is not.
      const story = (VQFriendshipStoryTbl.dataByType[id] ?? []).some(
        ({ level }) => level > lvBefore && level <= lv,
      );
      ui.m_title.text = `${row?.name} ${lvBefore}级 → ${lv}级`;
      ui.m_attr.text = getPropStr(levelProps(id, lv), false);
      ui.m_desc.text = story
        ? "好像想说点以前的事"
        : `你们现在是：${levelOf(id, lv)?.title_name ?? ""}`;
      // The lines below are for the other actions and would overwrite the title and words of a
      // rise.
      return;
    }
    ui.m_title.text = row?.name ?? "";
    // A star shows what the stars bring, any other action here what the level brings.
    ui.m_attr.text = getPropStr(
      action === LedgerAction.Star ? starProps(id, star) : levelProps(id, lv),
      false,
    );
    ui.m_desc.text = `${skill?.skill_desc ?? ""}${star > 0 ? "" : "\n（升一星学会）"}`;
  }
}
