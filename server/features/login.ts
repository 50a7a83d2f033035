import { createHash, randomUUID, timingSafeEqual } from "node:crypto";
import { LOCAL_CHANNEL } from "../../client/cfg/local";
import { ServerState } from "../../client/message/enums";
import { loginG2C } from "../../client/message/envelope";
import {
  LoginError,
  type LoginServiceReply,
  REAL_NAME_MARK,
  type ServerInfo,
  USER_NAME,
} from "../../client/message/loginService";
import {
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  wallClock,
  weekday,
} from "../../client/src/utils/calendar";
import type { GameServer, WebRequest } from "../GameServer";
import type { Player } from "../Player";
import { stateOf } from "../state";
import { redeemToken } from "./platform";
import { deletionTimeOf } from "./account";

const PROTOCOL_VERSION = "1";
/** The fourth switch turns rewarded adverts on. */
const CLIENT_SWITCHES = "0,0,0,1";
/** Minors may play for this hour, from Friday to Sunday. */
const MINORS_HOUR = 20;
const FRIDAY = 5;
/** An account's tickets beyond so many expire, the oldest first. */
const MOST_SESSIONS = 8;
/** The same for those of all accounts that nobody plays with. */
const MOST_IDLE = 1000;

/** What a ticket stands for. */
interface Session {
  account: string;
  /** The login carried the right sign: servers under maintenance let it in. */
  isStaff: boolean;
  /** A session that has played is over once another of its account enters. */
  state: "issued" | "entered" | "displaced";
  /** Nobody of its account was in when they were last looked through. */
  isLeft?: boolean;
}

/** By the digest of the ticket: a page that is open during a restart comes back in with it. */
const sessionsOf = stateOf("sessions", (_: GameServer) => new Map<string, Session>());

/**
 * The login service, and the door of the game servers. The local channel's accounts are names
 * without a password: whoever reaches this server may be any of them. Other channels bring a token.
 */
export function login(server: GameServer): void {
  server.onHttp("/api/login", ({ body, origin }: WebRequest): LoginServiceReply => {
    const { channelID, accName, version, sign } = fieldsOf(body);
    const { useracc, token } = fieldsOf(accName);
    if (version !== PROTOCOL_VERSION) return { error: LoginError.OldVersion };
    const account =
      channelID === LOCAL_CHANNEL ? localAccount(useracc) : redeemToken(server, channelID, token);
    if (!account) return { error: LoginError.NoAccount };
    const ticket = randomUUID();
    issue(server, ticket, { account, isStaff: isStaffSign(server, sign), state: "issued" });
    const roles = roleLines(server, account);
    return {
      ticket,
      servers: serverList(server, account, origin),
      roles,
      clientStr: CLIENT_SWITCHES,
      isnewcomer: roles.length === 0,
    };
  });

  server.onLogin((connection, { accName }) => {
    const answer = (reply: Partial<loginG2C>) =>
      connection.send(Object.assign(new loginG2C(), reply));
    const { ticket, serverId, heard } = fieldsOf(accName);
    const sessions = sessionsOf(server);
    const session = sessions.get(digest(String(ticket)).toString("hex"));
    if (!session) return answer({ errOrkey: LoginError.Expired });
    if (typeof serverId !== "number") return answer({ errOrkey: LoginError.BadRequest });
    const refusal = refusalOf(server, session, serverId);
    if (refusal) return answer({ errOrkey: refusal });

    const { account } = session;
    for (const other of sessions.values()) {
      if (other.account === account && other.state === "entered") other.state = "displaced";
    }
    session.state = "entered";
    session.isLeft = false;
    for (const player of server.players) {
      if (player.account === account && player.connection !== connection)
        player.connection?.close();
    }
    const outbox = server.players.find(
      (one) => one.account === account && one.serverId === serverId,
    )?.outbox;
    const unheard = outbox?.takeUnheard(typeof heard === "number" ? heard : Infinity) ?? [];
    const isUnverified = server.settings.standings[account] === "unverified";
    answer({
      res: true,
      // Whether this keeps the player out is the channel's rule, and so the client's.
      errOrkey: isUnverified ? `请先在平台完成实名认证${REAL_NAME_MARK}` : "",
      role: JSON.stringify([
        account,
        `${serverId}`,
        `${outbox?.count ?? 0} ${unheard.length}`,
        `${server.now}`,
        ...roleLines(server, account),
      ]),
    });
    const keepsPage = typeof heard === "number";
    server.admit(connection, server.playerOf(account, serverId), unheard, keepsPage);
  });

  // The login that his client tries next is refused, and tells him why.
  server.onSecond(() => {
    for (const player of server.online)
      if (isBarredMinor(server, player.account)) player.connection?.close();
  });

  server.schedule.every("outboxes", SECONDS_PER_HOUR, () => {
    for (const { outbox } of server.roles) outbox.forgetOld(server.now);
  });
  server.schedule.every("sessions", SECONDS_PER_WEEK, () => endLeftSessions(server));
}

function localAccount(name: unknown): string | undefined {
  return typeof name === "string" && USER_NAME.test(name) ? name : undefined;
}

function issue(server: GameServer, ticket: string, session: Session): void {
  const sessions = sessionsOf(server);
  sessions.set(digest(ticket).toString("hex"), session);
  const idle = [...sessions].filter(([, { state }]) => state !== "entered");
  const own = idle.filter(([, { account }]) => account === session.account);
  for (const [key] of [...idle.slice(0, -MOST_IDLE), ...own.slice(0, -MOST_SESSIONS)])
    sessions.delete(key);
}

/** A page that comes back after a week or two needs a new login. */
function endLeftSessions(server: GameServer): void {
  const sessions = sessionsOf(server);
  const online = new Set(server.online.map(({ account }) => account));
  for (const [key, session] of sessions) {
    const isAway = !online.has(session.account);
    if (isAway && session.isLeft) sessions.delete(key);
    session.isLeft = isAway;
  }
}

function digest(text: string): Buffer {
  return createHash("sha256").update(text).digest();
}

function refusalOf(server: GameServer, session: Session, serverId: number): LoginError | undefined {
  const { realms, standings } = server.settings;
  const realm = realms[serverId - 1] ?? "unopened";
  if (session.state === "displaced") return LoginError.Elsewhere;
  if (realm === "unopened") return LoginError.NoSuchServer;
  if (realm === "maintenance" && !session.isStaff) return LoginError.Maintenance;
  if (standings[session.account] === "banned") return LoginError.Banned;
  if (isBarredMinor(server, session.account)) return LoginError.AgeLimit;
  return newRoleRefusal(server, session.account, serverId);
}

/** Why the account, having no role on that server, gets none; whoever has one always comes in. */
function newRoleRefusal(
  server: GameServer,
  account: string,
  serverId: number,
): LoginError | undefined {
  const { registrationOpen, mostOnline } = server.settings;
  const players = server.players.filter((player) => player.serverId === serverId);
  if (players.some((player) => player.account === account)) return undefined;
  if (!registrationOpen) return LoginError.RegistrationClosed;
  const online = players.filter((player) => player.connection).length;
  return online >= mostOnline ? LoginError.ServerFull : undefined;
}

function isBarredMinor({ settings, now }: GameServer, account: string): boolean {
  if (settings.standings[account] !== "minor") return false;
  return weekday(now) < FRIDAY || wallClock(now).hour !== MINORS_HOUR;
}

function isStaffSign({ settings: { maintenanceKey } }: GameServer, sign: unknown): boolean {
  if (maintenanceKey === "" || typeof sign !== "string") return false;
  return timingSafeEqual(digest(sign), digest(maintenanceKey));
}

/** Every server is at the address by which the client has reached this one. */
function serverList(server: GameServer, account: string, origin: URL): ServerInfo[] {
  const openState = (serverId: number) =>
    newRoleRefusal(server, account, serverId) ? ServerState.Full : ServerState.Normal;
  return server.settings.realms.map((realm, at) => ({
    id: at + 1,
    ip: realm === "unopened" ? "" : origin.hostname,
    port: Number(origin.port || 80),
    sport: Number(origin.port || 443),
    S: realm === "open" ? openState(at + 1) : ServerState.Maintenance,
  }));
}

function roleLines(server: GameServer, account: string): string[] {
  return server.players.filter((player) => player.account === account).map(roleLine);
}

function roleLine(player: Player): string {
  const { data, serverId, id } = player;
  const [slot, offTime, cancellation] = [0, 0, deletionTimeOf(player)];
  const { create_time, nickname, headUrl, headIcon, shipGrade } = data;
  // Whoever has left in the middle of the character creation has no name yet.
  const ownName = create_time > 0 ? nickname : "";
  return [slot, ownName, headUrl, headIcon, shipGrade, serverId, offTime, id, cancellation]
    .map((field) => String(field).replaceAll(" ", "\u00a0"))
    .join(" ");
}

/** The members of a JSON object from outside; none if it is anything else. */
function fieldsOf(json: unknown): Record<string, unknown> {
  try {
    return { ...JSON.parse(String(json)) };
  } catch {
    return {};
  }
}
