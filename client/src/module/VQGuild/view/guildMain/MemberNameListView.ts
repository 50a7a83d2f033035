/*
 * Lists the members whose usernames it is given, so that the player can pick one and see his
 * details.
 */
import { type NameRow, UI_MemberNameListView } from "../../../../../res/ui/VQGuild";
import { FUIBase } from "../../../../manager/FGUI";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { VQGuildMgr } from "../../VQGuildMgr";

/** Several members stand on one spot: whom did the player mean? */
export class MemberNameListView extends FUIBase<UI_MemberNameListView> {
  static override ui = UI_MemberNameListView;

  override onEnable(usernames: string[]): void {
    // A name without a member yields an empty array, which flatMap drops: three names with one
    // unknown give two rows.
    const members = usernames.flatMap((name) => VQGuildMgr.ins.getGuildMemberData(name) ?? []);
    this.ui.m_list.setData(members, (member, cell: NameRow) => {
      cell.m_head.setOtherHead(member.headIcon, member.cLv, 0, 0, member.sex);
      cell.m_name.text = member.nickname;
      cell.setClick(() => {
        this.close();
        OtherPlayerMgr.ins.getOtherInfo(member.username);
      });
    });
  }
}
