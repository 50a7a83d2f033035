/*
 * Lets the player choose a server from groups. showView builds the groups anew from the server
 * list, the player's roles and the group file, and opens the window only if a group has servers.
 * Selecting a group fills the second list; a tap on a server there raises PRECINCT_CHOSEN and
 * closes the window. The choice is not stored here but left to the listeners of that event.
 */
import { gameSdk } from "../../../channels/gameSdk";
import type { ServerInfo } from "../../../message/loginService";
import {
  type UI_PrecinctGroup,
  type UI_PrecinctItem,
  UI_PrecinctView,
} from "../../../res/ui/login";
import { GameSocketManager } from "../../manager/GameSocketManager";
import { LoginE, PRECINCT_CHOSEN } from "../event/LoginE";
import { LoginFiles } from "../vo/LoginFiles";
import type { voPrecinctGroupData } from "../vo/voPrecinctGroupData";
import { LoginPopup } from "./LoginPopup";
import { showServer } from "./serverSigns";

const ELASTIC_DISTANCE = 100;

/** The server choice: groups, and the servers of the selected one. */
export class PrecinctView extends LoginPopup<UI_PrecinctView> {
  private groups: voPrecinctGroupData[] = [];

  constructor() {
    super(UI_PrecinctView.create());
    this.init();
  }

  init(): void {
    const { list_group, list_one } = this.ui;
    list_group.itemRenderer = (index, cell) => this.onListGroupRenderHandler(cell, index);
    list_group.onClickItem(this.ui, (_cell, index) => this.onListGroupSelectHandler(index));
    list_group.scrollPane.elasticDistance = list_one.scrollPane.elasticDistance = ELASTIC_DISTANCE;
  }

  showView(): void {
    this.groups = this.initData();
    if (this.groups.length === 0) return;
    const { list_group } = this.ui;
    list_group.numItems = this.groups.length;
    this.onListGroupSelectHandler(0);
    list_group.scrollToView(0);
    this.popup();
  }

  /** The servers with a role of the player's, then the groups; the newest always come first. */
  initData(): voPrecinctGroupData[] {
    // Servers without an ip are left out. filter makes a new array, so the sort does not reorder
    // the shared serverList.
    const servers = GameSocketManager.serverList.filter(({ ip }) => ip).sort((a, b) => b.id - a.id);
    const { charVoDic } = GameSocketManager.roleVo;
    // Without an SDK the second entry is undefined, and only groups for all channels pass.
    const channels = [0, gameSdk.Ins.sdk?.channelId];
    // Both ends of a range belong to it: [1, 50] takes servers 1 and 50. A server within two
    // ranges appears in both groups.
    const listed = LoginFiles.ins.serverGroups
      .filter(([, , channel, , visibleState]) => visibleState !== 0 && channels.includes(channel))
      .map(([, svrName, , [first, last]]) => ({
        svrName,
        oneArr: servers.filter(({ id }) => id >= first && id <= last),
      }));
    const own = { svrName: "我的角色", oneArr: servers.filter(({ id }) => id in charVoDic) };
    // The file's last group comes first, but the player's own servers stay ahead of all. Empty
    // groups are dropped, so a selected group has at least one server.
    return [own, ...listed.reverse()].filter(({ oneArr }) => oneArr.length > 0);
  }

  onListGroupRenderHandler({ btn_groupSelect }: UI_PrecinctGroup, index: number): void {
    btn_groupSelect.title = this.groups[index].svrName;
    btn_groupSelect.selected = index === this.ui.list_group.selectedIndex;
  }

  onListGroupSelectHandler(index: number): void {
    const { list_group, list_one } = this.ui;
    list_group.selectedIndex = index;
    list_group.refreshVirtualList();
    list_one.setData(this.groups[index].oneArr, (server, cell) => this.renderServer(cell, server));
    list_one.scrollPane.scrollTop();
  }

  private renderServer(cell: UI_PrecinctItem, server: ServerInfo): void {
    // Only the first role on a server is shown; without one the role text is hidden.
    const role = GameSocketManager.roleVo.charVoDic[server.id]?.[0];
    showServer(cell, server);
    cell.m_rowBg.state = server.id === GameSocketManager.selectServerID ? "selected" : "normal";
    cell.txt_role.visible = role !== undefined;
    cell.txt_role.text = role ? `${role.charName || "还没起名"} · ${role.rank}级` : "";
    cell.setClick(() => {
      LoginE.ins.event(PRECINCT_CHOSEN, server);
      this.closeView();
    });
  }
}
