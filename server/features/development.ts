/*
 * Gives developers two HTTP routes, one that moves the server's clock and one that brings an
 * account's role into a wished state. The second parses the body and hands it to setUpPlayer,
 * which checks the table ids, picks or makes the player, applies the parts of the setup, and then
 * sends the resulting data. The order matters: stock is set after the steps that may grant
 * something, and power and tasks are refreshed once those parts are in place. A field left out of
 * the setup leaves its part of the role alone.
 */
import { stockOf } from "../../client/message/applyInventory";
import type { PlayerSetup } from "../../client/message/devService";
import { ExploreType } from "../../client/message/enums";
import { InventoryAddGS2C } from "../../client/message/game/Inventory";
import { USER_NAME } from "../../client/message/loginService";
import {
  PetTowerTbl,
  VQAntiqueTbl,
  VQMythicalAnimalsTbl,
  VQAncientTombExplorationTbl,
  VQArtifactTbl,
  VQExploreChapterTbl,
  VQHQ2LevelTbl,
  VQItemTbl,
  VQLingBaoTbl,
  VQMailTbl,
  VQPetEquipmentTbl,
  VQPetTbl,
  VQPlayerLevelTbl,
  VQRoleGradeTbl,
} from "../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import { foundGuild, guildOf, joinGuild } from "../guilds";
import type { Player } from "../Player";
import {
  book,
  createRole,
  customDataOf,
  giveTitleTasks,
  grant,
  makeSeasoned,
  newEquip,
  newPet,
  openEarnedFunctions,
  refreshPower,
  refreshTasks,
} from "../players";
import { standAt } from "../players/beginner";
import { finishGuides } from "../players/guides";
import { MOST_OF_ANYTHING } from "../players/inventory";
import { refuse } from "../refuse";
import { objectIn, wholeNumber } from "../requests";
import { sampleGuild } from "../residents";
import { tombOf } from "./ancientTomb";
import { raiseBeastTo } from "./beast/state";
import { haveFriends } from "./friends/samples";
import { wearLingbao } from "./lingbao";
import { sendMail, sendMails } from "./mails";
import { climbTo } from "./petTower";
import { ownLamps } from "./souls";

const LONGEST_MOVE = 366 * SECONDS_PER_DAY;

/** The routes by which developers and scenes set a player up, and move the clock. */
export function development(server: GameServer): void {
  // Without this setting neither route is registered, though setUpPlayer stays callable from other
  // modules.
  if (!server.settings.development) return;
  server.onHttp("/api/dev/clock", ({ body }) => {
    // The lower bound of 1 means that this route moves the clock only forward.
    server.moveClock(wholeNumber(objectIn(body).seconds, 1, LONGEST_MOVE));
    return { now: server.now };
  });
  server.onHttp("/api/dev/player", ({ body }) => {
    const { data, serverId } = setUpPlayer(server, parse(body));
    return { username: data.username, serverId, combatPower: data.combatPower };
  });
}

/** Changes the account's role, or a new one on the newest server. One who is online sees it at once. */
export function setUpPlayer(server: GameServer, setup: PlayerSetup): Player {
  const { account, sample, shipGrade, cLv, chapter, petTowerLayer, tombMaxLayer } = setup;
  const { stock = {}, pointsCleared = 0 } = setup;
  // The setup can come straight from a JSON body, where its declared types are not enforced. Hence
  // the typeof, Array.isArray and optional index checks here and below.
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
  // Without a chapter row 0 is looked up, and where there is no such row the ceiling is 0. A
  // pointsCleared above 0 is then refused unless a chapter comes with it.
  const points = VQExploreChapterTbl.getCfg(chapter ?? 0)?.total ?? 0;
  if (!Number.isInteger(pointsCleared) || pointsCleared < 0 || pointsCleared > points)
    refuse("pointsCleared: not within the chapter");
  if (setup.beastStage !== undefined && !VQMythicalAnimalsTbl.getCfg(setup.beastStage))
    refuse("beastStage: no such stage");
  if (petTowerLayer !== undefined && !PetTowerTbl.getCfg(petTowerLayer))
    refuse("petTowerLayer: no such storey");
  if (tombMaxLayer !== undefined && !VQAncientTombExplorationTbl.getCfg(tombMaxLayer))
    refuse("tombMaxLayer: no such layer");
  const lingbao = setup.lingbao ?? [];
  if (!Array.isArray(lingbao) || !lingbao.every((id) => VQLingBaoTbl.getCfg(id)))
    refuse("lingbao: their ids");
  const { soulLamps = [] } = setup;
  if (
    !Array.isArray(soulLamps) ||
    !soulLamps.every((lamp) => VQHQ2LevelTbl.getCfg(lamp?.[0], lamp?.[1]))
  )
    refuse("soulLamps: their ids and levels");
  const { weapons = [] } = setup;
  if (!Array.isArray(weapons) || !weapons.every((id) => VQAntiqueTbl.getCfg(id)))
    refuse("weapons: the ids of magic weapons");
  const { pets = [] } = setup;
  if (!Array.isArray(pets) || !pets.every((id) => VQPetTbl.getCfg(id))) refuse("pets: their ids");
  const { petEquip = [] } = setup;
  if (!Array.isArray(petEquip) || !petEquip.every((id) => VQPetEquipmentTbl.getCfg(id)))
    refuse("petEquip: the ids of its pieces");
  if (setup.friends !== undefined) wholeNumber(setup.friends, 0, 20);
  const { mails = [] } = setup;
  if (!Array.isArray(mails) || !mails.every((mail) => VQMailTbl.getCfg(mail?.[0])))
    refuse("mails: the ids of their rows, each with what fills its gaps");
  const roles = server.players.filter((one) => one.account === account);
  // A role that is online wins over the account's first one, so the change shows in the open
  // client. Only an account without any role gets a player on the newest realm.
  const player =
    roles.find((one) => one.connection) ??
    roles.at(0) ??
    server.playerOf(account, server.newestRealm);
  const { data } = player;
  for (const [key, amount] of Object.entries(stock)) {
    // A stock key is either the name of a currency field or the id of an item row. Object.hasOwn
    // keeps inherited names such as "toString" from passing as currencies.
    const isKnown = Object.hasOwn(data.currency, key) || VQItemTbl.getCfg(Number(key));
    if (!isKnown || !Number.isInteger(amount) || amount < 0 || amount > MOST_OF_ANYTHING)
      refuse(`stock: ${key}`);
  }

  // A create_time of 0 marks a role not yet created, so asking for "created" again does not create
  // it twice.
  if (sample === "created" && data.create_time === 0) createRole(player, server.now);
  if (sample === "seasoned") makeSeasoned(player, server.now);
  if (sample && !setup.guided) finishGuides(player);
  data.shipGrade = shipGrade ?? data.shipGrade;
  data.cLv = cLv ?? data.cLv;
  if (cLv !== undefined) giveTitleTasks(player);
  if (chapter !== undefined) standAt(player, chapter, pointsCleared);
  if (setup.guildLevel && !guildOf(player))
    foundGuild(player, `${player.data.nickname}的团`, { level: setup.guildLevel });
  // Membership is asked anew after the founding above, so a player who has just got his own guild
  // is not put into the sample one as well.
  if (setup.inGuild && !guildOf(player)) joinGuild(player, sampleGuild(server));
  data.bagData.depEquArr.push(...petEquip.map((id) => newEquip(player, id)));
  // Day 1 is the opening day itself, hence the subtraction: a serverDay of 3 sets the opening 2
  // days before now.
  if (setup.serverDay)
    data.svrOpenTime = server.now - (wholeNumber(setup.serverDay, 1) - 1) * SECONDS_PER_DAY;
  if (setup.beastStage) raiseBeastTo(player, setup.beastStage);
  if (petTowerLayer) climbTo(player, petTowerLayer);
  if (setup.lingbao) wearLingbao(player, lingbao);
  ownLamps(player, soulLamps);
  for (const id of weapons) grant(player, [[id, 1]]);
  // Pets, like the equipment above, are appended: the same setup sent twice adds them twice,
  // whereas stock names a final amount.
  data.bagData.deputyBagData.deputyArr.push(...pets.map((id) => newPet(player, id)));
  if (tombMaxLayer) tombOf(player).maxLayer = tombMaxLayer;
  // One who is online sees his functions open; another is spared their windows at his login.
  const hasRisen = (shipGrade ?? cLv ?? chapter ?? petTowerLayer ?? tombMaxLayer) !== undefined;
  if (hasRisen && !player.connection) openEarnedFunctions(player, server.now);
  if (setup.friends) haveFriends(player, setup.friends);
  for (const [template, ...values] of mails) sendMail(player, template, { values });
  // Comes after the grants above, because the amounts asked for are final ones: whatever those
  // steps added is evened out here.
  setStock(player, stock);
  refreshPower(player);
  refreshTasks(player);
  player.send(data);
  sendMails(player);
  if (sample === "seasoned") player.send(customDataOf(player));
  return player;
}

/**
 * Turns wished totals into changes and books them together. For an item, 30 held and 100 wished
 * gives +70, while 10 wished gives -20.
 */
function setStock(player: Player, stock: Record<string, number>): void {
  const inv = new InventoryAddGS2C();
  for (const [key, amount] of Object.entries(stock)) {
    const change = amount - stockOf(player.data, key);
    // Currency keys are names, for which Number gives NaN; ids of artifacts and items are numeric.
    if (Number.isNaN(Number(key))) inv.addCurrency(key, change);
    else if (VQArtifactTbl.getCfg(Number(key))) inv.addArtifact(Number(key), amount);
    else inv.addItem(Number(key), change);
  }
  book(player, inv);
}

function parse(body: string): PlayerSetup {
  try {
    // Spreading makes an object even of a body such as null or 5, which then has no account and is
    // refused by setUpPlayer instead of failing on a property access.
    return { ...JSON.parse(body) };
  } catch {
    refuse("the body is no JSON");
  }
}
