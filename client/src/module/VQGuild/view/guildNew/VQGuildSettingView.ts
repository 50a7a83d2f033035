/*
 * Lists the settings open to the player's position and runs the one that is tapped. The rows come
 * ready from settingsOf, so what a position may do is changed there and not here.
 */
import { type SettingRow, UI_VQGuildSettingView } from "../../../../../res/ui/VQGuild";
import { signURL } from "../../../../../res/ui/VQCommon";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { VQGuildMgr } from "../../VQGuildMgr";
import { type GuildSetting, settingsOf } from "../settings";

export class VQGuildSettingView extends FUIBase<UI_VQGuildSettingView> {
  static override ui = UI_VQGuildSettingView;
  protected override readonly follows = [EventName.VQ_GUILD_MEMBER_REFRESH];

  private entries: readonly GuildSetting[] = [];

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (at, cell) => this.render(this.entries[at], cell);
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { selfUserData } = VQGuildMgr.ins;
    // The renderer looks rows up in entries by index, so they are replaced before the count is
    // set. While the player's own member data is missing, the list is empty.
    this.entries = selfUserData ? settingsOf[selfUserData.position] : [];
    this.ui.m_list.numItems = this.entries.length;
  }

  private render({ title, note, sign, run, red }: GuildSetting, cell: SettingRow): void {
    cell.m_medal.icon = signURL(sign);
    cell.m_title.text = title;
    cell.m_note.text = note;
    cell.setClick(run);
    VQReddotManager.ins.bindReddot(cell.m_red, red);
  }
}
