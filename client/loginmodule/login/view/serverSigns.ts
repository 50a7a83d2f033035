/*
 * Paints a server's state onto any part that has the three fields of ServerSigns; without a server
 * it shows a prompt and hides light and tag.
 */
import type { UIObject } from "../../../../engine";
import { ServerState } from "../../../message/enums/login";
import type { ServerInfo } from "../../../message/loginService";
import type { UIPart } from "../../../res/ui/VQCommon/parts";
import { GameSocketManager } from "../../manager/GameSocketManager";
import { LoginFiles } from "../vo/LoginFiles";

interface ServerSigns {
  txt_name: UIObject;
  img_state: UIPart;
  box_tag: UIObject;
}

/** A server's name, light and tag: the same on the login screen and in the list. */
export function showServer(signs: ServerSigns, server: ServerInfo | undefined): void {
  const isOpen = server?.S === ServerState.Normal;
  const isNewest = server?.id === GameSocketManager.serverIDMax;
  signs.txt_name.text = server ? LoginFiles.ins.serverName(server.id) : "选择服务器";
  signs.img_state.set({ visible: server !== undefined, part: isOpen ? "greenDot" : "redDot" });
  // The text is chosen before visibility: an open server 12, with 20 the newest, gets the tag of a
  // new one, but the next line hides it.
  signs.box_tag.text = isOpen ? "新服" : server?.S === ServerState.Full ? "已满" : "维护中";
  signs.box_tag.visible = server !== undefined && (isNewest || !isOpen);
}
