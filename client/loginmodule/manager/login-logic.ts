import { releaseOwner, timer } from "../../../engine/core";
import { http } from "../../../engine/host";
import { zvCfg } from "../../cfg/zvCfg";
import { gameSdk } from "../../channels/gameSdk";
import { ServerState } from "../../message/enums/login";
import { loginC2L2D, loginG2C } from "../../message/envelope";
import {
  type GameLogin,
  LoginError,
  type LoginResult,
  type LoginServiceReply,
  REAL_NAME_MARK,
  type ServerInfo,
} from "../../message/loginService";
import { MsgTool } from "../../message/messageBase";
import { ServerClock } from "../../src/utils/ServerClock";
import { CharVo } from "./CharVo";
import { GameSocketManager } from "./GameSocketManager";

/** To connect and to be answered; a dead network answers nothing. */
const PATIENCE_SECONDS = 10;
/** Begins the last element of a refusal's role list when that is a notice of the server. */
const SERVER_NOTICE = "999";
/** The role list begins with these many elements that are no roles; the last two are `countsIn` and `timeIn`. */
export const ROLE_LIST_HEAD = 4;

/**
 * Logs the account in at the platform and the login service, and fills the socket manager's lists
 * of servers and roles. Like `connectGame`, it fails with an error code as text.
 */
export async function login(url: string, userName: string): Promise<LoginResult> {
  GameSocketManager.jsonParm = { userName };
  const request = await new Promise<string>((resolve) => {
    GameSocketManager.ins.requestServerInfo((msg) => resolve(JSON.stringify(msg)));
  });
  const { ok, text } = await http.post(url, request, { "Content-Type": "application/json" });
  const reply = ok ? (MsgTool.getJsonData(text) as LoginServiceReply | null) : null;
  if (!reply) throw LoginError.Network;
  if ("error" in reply) throw reply.error;

  const { servers, roles } = reply;
  const charVoDic: Record<number, CharVo[]> = {};
  for (const role of roles.map((line) => new CharVo(line))) {
    (charVoDic[role.serverID] ??= []).push(role);
  }
  GameSocketManager.roleVo.charVoDic = charVoDic;
  GameSocketManager.serverList = servers;
  // Where all that are open are full, the newest of them is entered, and says so.
  const open = servers.filter(({ ip, S }) => ip && S !== ServerState.Maintenance);
  const ids = (open.length > 0 ? open : servers).map(({ id }) => id);
  GameSocketManager.serverIDMax = safeGetMaxServerID(servers, Math.max(0, ...ids));
  return reply;
}

/** The newest server that is open for play; `maxSvrID` when none is. */
export function safeGetMaxServerID(serverList: readonly ServerInfo[], maxSvrID: number): number {
  for (let id = maxSvrID; id >= 1; id--) {
    const server = serverList.find((one) => Number(one.id) === id);
    if (server?.ip && server.S === ServerState.Normal) return id;
  }
  return maxSvrID;
}

/**
 * Enters the selected server. What it sends after its reply is held back until the game resumes the
 * socket. `onRefusedAgain` hears why, should it refuse the login that follows a lost connection.
 */
export async function connectGame(
  { ticket }: LoginResult,
  onRefusedAgain?: (error: string) => void,
): Promise<loginG2C> {
  const socket = GameSocketManager.ins;
  const entry: GameLogin = { ticket, serverId: GameSocketManager.selectServerID };
  if (!GameSocketManager.getServerInfo(entry.serverId)?.ip) throw LoginError.NoSuchServer;
  socket.pause();
  try {
    GameSocketManager.connectSelectedServer(() => sendLogin(entry));
    const reply = await nextReply();
    if (!checkGameServer(reply)) throw errorOf(reply);
    socket.relogin = async () => {
      sendLogin({ ...entry, heard: socket.heard });
      const again = await nextReply();
      const isAdmitted = checkGameServer(again);
      // The device may have slept, and the state that follows is judged by the server's time.
      if (isAdmitted) ServerClock.ins.estimate(timeIn(roleListOf(again.role) ?? []));
      else onRefusedAgain?.(errorOf(again));
      return isAdmitted;
    };
    return reply;
  } catch (error) {
    socket.close();
    throw error;
  }
}

/** Whether the reply admits the account. A refusal's server notice is taken out of `msg.role`. */
export function checkGameServer(msg: loginG2C): boolean {
  if (zvCfg.isCheckPlayer && msg.errOrkey.includes(REAL_NAME_MARK)) return false;
  if (msg.res) return true;
  const list = roleListOf(msg.role) ?? [];
  if (list.at(-1)?.split(" ")[0] === SERVER_NOTICE) msg.role = JSON.stringify(list.slice(0, -1));
  console.warn(`连接GameSvr消息出错:${msg.res} , 原因是:${errorOf(msg)}`);
  return false;
}

/** Nothing unless the text is a JSON list. */
export function roleListOf(role: string): string[] | undefined {
  const list: unknown = MsgTool.getJsonData(role);
  return Array.isArray(list) ? list.map((element) => String(element ?? "")) : undefined;
}

/** When the server wrote the list; 0 when it does not say. */
export const timeIn = (roleList: readonly string[]): number =>
  Number(roleList[ROLE_LIST_HEAD - 1] ?? 0);

/** How many messages the server has sent him so far, and how many of them it sends once more; 0 when it does not say. */
function countsIn(roleList: readonly string[]): [sent: number, unheard: number] {
  const [sent = 0, unheard = 0] = (roleList[ROLE_LIST_HEAD - 2] ?? "")
    .split(" ")
    .map((count) => Number(count) || 0);
  return [sent, unheard];
}

/** A code, or the server's own words. */
export function errorOf(msg: loginG2C): string {
  return msg.errOrkey.split(REAL_NAME_MARK)[0];
}

function sendLogin(entry: GameLogin): void {
  const msg = new loginC2L2D();
  msg.channelID = gameSdk.Ins.sdk?.channelId ?? 0;
  msg.accName = JSON.stringify(entry);
  msg.version = "1";
  GameSocketManager.sendServer(msg);
}

function nextReply(): Promise<loginG2C> {
  const wait = {};
  return new Promise<loginG2C>((resolve, reject) => {
    const fail = () => reject(LoginError.Network);
    const take = (reply: loginG2C) => {
      // What comes right behind it is counted on from here.
      if (reply.res) GameSocketManager.ins.onAdmitted(...countsIn(roleListOf(reply.role) ?? []));
      resolve(reply);
    };
    GameSocketManager.ins.once(loginG2C.KEY, wait, take).once("close", wait, fail);
    // Counted, since a page that has been away finds the answer still to be heard.
    let seconds = PATIENCE_SECONDS;
    timer.loop(1000, wait, () => --seconds <= 0 && fail());
  }).finally(() => releaseOwner(wait));
}
