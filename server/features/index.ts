import type { GameServer } from "../GameServer";
import { residents } from "../residents";
import { dialogs } from "./dialogs";
import { days } from "./days";
import { dog } from "./dog";
import { draws } from "./draws";
import { playerRecord } from "./playerRecord";
import { customData } from "./customData";
import { names } from "./names";
import { account } from "./account";
import { headTitles } from "./headTitles";
import { roleSkills } from "./roleSkills";
import { tasks } from "./tasks";
import { team } from "./team";
import { teamChallenge } from "./teamChallenge";
import { teamChapter } from "./teamChapter";
import { teamMates } from "./teamMates";
import { chat } from "./chat";
import { checkIn } from "./checkIn";
import { titles } from "./titles";
import { shops } from "./shops";
import { orders } from "./orders";
import { sideModes } from "./sideModes";
import { equipMarks } from "./equipMarks";
import { faces } from "./faces";
import { fairyBook } from "./fairyBook";
import { cultivation } from "./cultivation";
import { fashion } from "./fashion";
import { fate } from "./fate";
import { roleTalents } from "./roleTalents";
import { artifacts } from "./artifacts";
import { collectibles } from "./collectibles";
import { gambleStone } from "./gambleStone";
import { gems } from "./gems";
import { equipment } from "./equipment";
import { development } from "./development";
import { fights } from "./fights";
import { forbiddenLand } from "./forbiddenLand";
import { friends } from "./friends";
import { functionOpen } from "./functionOpen";
import { items } from "./items";
import { otherPlayers } from "./otherPlayers";
import { beast } from "./beast";
import { bigWorld } from "./bigWorld";
import { bossLists } from "./bossLists";
import { bounties } from "./bounties";
import { trade } from "./trade";
import { explore } from "./explore";
import { dailyLevels } from "./dailyLevels";
import { levelTrials } from "./levelTrials";
import { guildBoxes } from "./guild/boxes";
import { expedition } from "./expedition";
import { activities } from "./activities";
import { ancientTomb } from "./ancientTomb";
import { relics } from "./relics";
import { arena } from "./arena";
import { arenaCross } from "./arenaCross";
import { souls } from "./souls";
import { partners } from "./partners";
import { passes } from "./passes";
import { pets } from "./pets";
import { petTower } from "./petTower";
import { restrictArea } from "./restrictArea";
import { rogue } from "./rogue";
import { rankings } from "./rankings";
import { chapterBoxes } from "./chapterBoxes";
import { privileges } from "./privileges";
import { guild } from "./guild";
import { guildGifts } from "./guildGifts";
import { guildHelp } from "./guildHelp";
import { guildMastery } from "./guildMastery";
import { guildRankings } from "./guildRankings";
import { guildEscort } from "./guildEscort";
import { guildCompetition } from "./guildCompetition";
import { guildBoss } from "./guildBoss";
import { guildCave } from "./guildCave";
import { guildMine } from "./guildMine";
import { guildScience } from "./guildScience";
import { guildTasks } from "./guildTasks";
import { guildTrap } from "./guildTrap";
import { guildTrial } from "./guildTrial";
import { guildWonders } from "./guildWonders";
import { guildWorld } from "./guildWorld";
import { mails } from "./mails";
import { ladder } from "./ladder";
import { lingbao } from "./lingbao";
import { loong } from "./loong";
import { magicWeapons } from "./magicWeapons";
import { materials } from "./materials";
import { mines } from "./mines";
import { mirage } from "./mirage";
import { login } from "./login";
import { nationalTreasure } from "./nationalTreasure";
import { platform } from "./platform";
import { idle } from "./idle";
import { boom } from "./boom";
import { sandworm } from "./sandworm";
import { ruins } from "./ruins";
import { season } from "./season";
import { staff } from "./staff";
import { time } from "./time";
import { tournament } from "./tournament";
import { unkept } from "./unkept";
import { travel } from "./travel";
import { treasureDig } from "./treasureDig";
import { webServices } from "./webServices";
import { worldBoss } from "./worldBoss";

/** Every feature of the local server. At a login they send their state in this order, after the record. */
export const features: ((server: GameServer) => void)[] = [
  login,
  time,
  webServices,
  platform,
  days,
  playerRecord,
  residents,
  customData,
  names,
  account,
  headTitles,
  fashion,
  roleSkills,
  cultivation,
  fate,
  roleTalents,
  dialogs,
  tasks,
  titles,
  checkIn,
  shops,
  orders,
  equipment,
  equipMarks,
  gems,
  magicWeapons,
  lingbao,
  souls,
  pets,
  items,
  otherPlayers,
  faces,
  friends,
  functionOpen,
  fights,
  fairyBook,
  artifacts,
  collectibles,
  explore,
  bigWorld,
  loong,
  bounties,
  sideModes,
  treasureDig,
  idle,
  boom,
  beast,
  trade,
  expedition,
  dailyLevels,
  levelTrials,
  ancientTomb,
  relics,
  petTower,
  bossLists,
  rogue,
  travel,
  dog,
  partners,
  mails,
  materials,
  draws,
  rankings,
  arena,
  arenaCross,
  ladder,
  worldBoss,
  tournament,
  nationalTreasure,
  gambleStone,
  team,
  teamChallenge,
  activities,
  mines,
  season,
  passes,
  chapterBoxes,
  privileges,
  guild,
  guildBoxes,
  guildGifts,
  guildHelp,
  guildMastery,
  guildTasks,
  guildScience,
  guildMine,
  teamMates,
  teamChapter,
  guildBoss,
  guildWorld,
  sandworm,
  forbiddenLand,
  guildWonders,
  guildCompetition,
  guildRankings,
  guildEscort,
  guildTrial,
  guildCave,
  ruins,
  guildTrap,
  mirage,
  restrictArea,
  chat,
  unkept,
  staff,
  development,
];
