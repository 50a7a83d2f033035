import { stockOf } from "../../client/message/applyInventory";
import type { PlayerSetup } from "../../client/message/devService";
import { ExploreType } from "../../client/message/enums";
import { InventoryAddGS2C } from "../../client/message/game/Inventory";
import { USER_NAME } from "../../client/message/loginService";
import {
  PetTowerTbl,
  VQAncientTombExplorationTbl,
  VQExploreChapterTbl,
  VQItemTbl,
  VQPlayerLevelTbl,
  VQRoleGradeTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { joinSampleGuild } from "../guilds";
import type { Player } from "../Player";
import {
  book,
  createRole,
  customDataOf,
  giveTitleTasks,
  makeSeasoned,
  openEarnedFunctions,
  refreshPower,
  refreshTasks,
} from "../player";
import { standAt } from "../player/beginner";
import { MOST_OF_ANYTHING } from "../player/inventory";
import { refuse } from "../refuse";
import { tombOf } from "./ancientTomb";
import { climbTo } from "./petTower";

/** The route by which developers and scenes set a player up. */
export function development(server: GameServer): void {
  if (!server.settings.development) return;
  server.onHttp("/api/dev/player", ({ body }) => {
    const { data, serverId } = setUpPlayer(server, parse(body));
    return { username: data.username, serverId, combatPower: data.combatPower };
  });
}

/** Changes the account's role, or a new one on the newest server. One who is online sees it at once. */
export function setUpPlayer(server: GameServer, setup: PlayerSetup): Player {
  const { account, sample, shipGrade, cLv, chapter, petTowerLayer, tombMaxLayer } = setup;
  const stock = setup.stock ?? {};
  if (typeof account !== "string" || !USER_NAME.test(account)) refuse("account: no user name");
  if (sample && !["new", "created", "seasoned"].includes(sample)) refuse("sample: no such sample");
  if (shipGrade !== undefined && !VQRoleGradeTbl.getCfg(shipGrade))
    refuse("shipGrade: no such grade");
  if (cLv !== undefined && !VQPlayerLevelTbl.getCfg(cLv)) refuse("cLv: no such title");
  if (
    chapter !== undefined &&
    VQExploreChapterTbl.getCfg(chapter)?.chapterType !== ExploreType.explore
  )
    refuse("chapter: none of the line");
  if (petTowerLayer !== undefined && !PetTowerTbl.getCfg(petTowerLayer))
    refuse("petTowerLayer: no such storey");
  if (tombMaxLayer !== undefined && !VQAncientTombExplorationTbl.getCfg(tombMaxLayer))
    refuse("tombMaxLayer: no such layer");
  const roles = server.players.filter((one) => one.account === account);
  const player =
    roles.find((one) => one.connection) ??
    roles.at(0) ??
    server.playerOf(account, server.settings.realms.lastIndexOf("open") + 1);
  const { data } = player;
  for (const [key, amount] of Object.entries(stock)) {
    const isKnown = Object.hasOwn(data.currency, key) || VQItemTbl.getCfg(Number(key));
    if (!isKnown || !Number.isInteger(amount) || amount < 0 || amount > MOST_OF_ANYTHING)
      refuse(`stock: ${key}`);
  }

  if (sample === "created" && data.create_time === 0) createRole(player, server.now);
  if (sample === "seasoned") makeSeasoned(player, server.now);
  data.shipGrade = shipGrade ?? data.shipGrade;
  data.cLv = cLv ?? data.cLv;
  if (cLv !== undefined) giveTitleTasks(player);
  if (chapter !== undefined) standAt(player, chapter, 0);
  // One who is online sees his functions open.
  if ((cLv ?? chapter) !== undefined && !player.connection) openEarnedFunctions(player, server.now);
  if (setup.inGuild) joinSampleGuild(server, player);
  if (petTowerLayer) climbTo(player, petTowerLayer);
  if (tombMaxLayer) tombOf(player).maxLayer = tombMaxLayer;
  setStock(player, stock);
  refreshPower(player);
  refreshTasks(player);
  player.send(data);
  if (sample === "seasoned") player.send(customDataOf(player));
  return player;
}

function setStock(player: Player, stock: Record<string, number>): void {
  const inv = new InventoryAddGS2C();
  for (const [key, amount] of Object.entries(stock)) {
    const change = amount - stockOf(player.data, key);
    if (Number.isNaN(Number(key))) inv.addCurrency(key, change);
    else inv.addItem(Number(key), change);
  }
  book(player, inv);
}

function parse(body: string): PlayerSetup {
  try {
    return { ...JSON.parse(body) };
  } catch {
    refuse("the body is no JSON");
  }
}
