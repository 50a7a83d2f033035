import { PartnerDataSource } from "../../../message/enums";
import { UI_VQDogVisitListView, type VisitItem } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPlayerLevelTbl } from "../../tbl";
import { FriendMgr } from "../VQFriend/FriendMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";

interface Host {
  username: string;
  nickname: string;
  headIcon: number;
  sex: number;
  cLv: number;
  /** Praise of his dog. */
  likes: number;
  isClosed: boolean;
}

/** Whose dog can be visited: friends, and the members of the own guild. */
export class VQDogVisitListView extends FUIBase<UI_VQDogVisitListView> {
  static override ui = UI_VQDogVisitListView;

  protected override readonly follows = [
    EventName.VQ_GET_OWNER_GUILD_INFO,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_FRIEND_LIST_REFRESH,
  ];

  override onEnable(): void {
    const { m_tab } = this.ui;
    // Whoever has no friends yet still has the doors of his guild.
    const isFriendless = FriendMgr.ins.friendList.length === 0;
    m_tab.selectedIndex = Number(isFriendless && VQGuildMgr.ins.inGuild);
    m_tab.onChanged(this, this.redraw);
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    VQGuildMgr.ins.getGuildInfo();
  }

  private hosts(): Host[] {
    if (this.ui.m_tab.selectedIndex === 0)
      return FriendMgr.ins.friendList.map((friend) => ({
        ...friend,
        likes: friend.dogData?.nuveNum ?? 0,
        isClosed: friend.dogData?.isOpenInteract === false,
      }));
    const members = VQGuildMgr.ins.guildAllMemberInfo ?? [];
    return members
      .filter(({ username }) => username !== DC.selfVo.username)
      .map((member) => ({ ...member, likes: member.dogLikes, isClosed: !member.isDogHome }));
  }

  protected override redraw(): void {
    const hosts = this.hosts();
    this.ui.m_list.setData(hosts, (host, cell) => this.render(host, cell));
    this.ui.m_empty.visible = hosts.length === 0;
    this.ui.m_empty.m_hint.text =
      this.ui.m_tab.selectedIndex === 0 ? "先去交几个朋友" : "先找个热闹的探宝团";
  }

  private render(host: Host, cell: VisitItem): void {
    showPlayerHead(cell.m_head, host, cell);
    cell.m_name.text = host.nickname;
    cell.m_level.text = VQPlayerLevelTbl.getCfg(host.cLv)?.lv_name ?? "";
    cell.m_likes.setVars({ count: host.likes });
    cell.m_state.selectedIndex = Number(host.isClosed);
    cell.m_btn_visit.setClick(() =>
      FriendMgr.ins.sendFriendPartnerData(host.username, PartnerDataSource.Home),
    );
  }
}
