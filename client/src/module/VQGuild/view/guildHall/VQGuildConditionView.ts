/*
 * Edits the power needed to join and whether an application is needed. `onEnable` fills the
 * controls and keeps the same values in `shown`, against which `changeGuild` later finds what to
 * send.
 */
import { UI_VQGuildConditionView } from "../../../../../res/ui/VQGuild";
import { FUIBase } from "../../../../manager/FGUI";
import { VQGuildMgr } from "../../VQGuildMgr";
import { changeGuild, type GuildWords } from "../changeGuild";
import { closeWithoutGuild } from "../closeWithoutGuild";

/**
 * Indexed by the controller's page, which is also the `needReview` value: 0 is open, 1 asks first.
 */
const RULES = ["谁来都行，一推门就是自己人", "先敲门，团长或副团长点头才算"];

/** Who may join, and whether somebody has to agree. */
export class VQGuildConditionView extends FUIBase<UI_VQGuildConditionView> {
  static override ui = UI_VQGuildConditionView;

  private shown: GuildWords = {};

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.refresh);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    // "12.7" becomes 12; an empty or unreadable text becomes 0, which is sent as "0" and not as a
    // cleared field.
    ui.m_btn_ok.onClick(this, () =>
      changeGuild(
        this,
        {
          combatLimit: Math.floor(Number(ui.m_input.text)) || 0,
          needReview: ui.m_c1.selectedIndex,
        },
        this.shown,
      ),
    );
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    const { combatLimit = 0, needReview = false } = VQGuildMgr.ins.selfGuildInfo ?? {};
    // Stored as a number because the page index is one: `false` against 0 would count as a change.
    this.shown = { combatLimit, needReview: Number(needReview) };
    this.ui.m_c1.selectedIndex = Number(needReview);
    this.ui.m_input.text = combatLimit > 0 ? String(combatLimit) : "";
    this.refresh();
  }

  private refresh(): void {
    this.ui.m_rule.text = RULES[this.ui.m_c1.selectedIndex];
  }
}
