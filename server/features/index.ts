import type { GameServer } from "../GameServer";
import { residents } from "../residents";
import { dialogs } from "./dialogs";
import { days } from "./days";
import { playerRecord } from "./playerRecord";
import { customData } from "./customData";
import { names } from "./names";
import { account } from "./account";
import { headTitles } from "./headTitles";
import { roleSkills } from "./roleSkills";
import { tasks } from "./tasks";
import { checkIn } from "./checkIn";
import { titles } from "./titles";
import { shops } from "./shops";
import { sideModes } from "./sideModes";
import { equipMarks } from "./equipMarks";
import { fairyBook } from "./fairyBook";
import { gems } from "./gems";
import { equipment } from "./equipment";
import { development } from "./development";
import { fights } from "./fights";
import { functionOpen } from "./functionOpen";
import { items } from "./items";
import { otherPlayers } from "./otherPlayers";
import { beast } from "./beast";
import { bigWorld } from "./bigWorld";
import { trade } from "./trade";
import { explore } from "./explore";
import { expedition } from "./expedition";
import { ancientTomb } from "./ancientTomb";
import { pets } from "./pets";
import { petTower } from "./petTower";
import { rankings } from "./rankings";
import { chapterBoxes } from "./chapterBoxes";
import { privileges } from "./privileges";
import { guildMembership } from "./guildMembership";
import { guildMine } from "./guildMine";
import { materials } from "./materials";
import { mirage } from "./mirage";
import { login } from "./login";
import { platform } from "./platform";
import { idle } from "./idle";
import { boom } from "./boom";
import { time } from "./time";
import { webServices } from "./webServices";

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
  roleSkills,
  dialogs,
  tasks,
  titles,
  checkIn,
  shops,
  equipment,
  equipMarks,
  gems,
  pets,
  items,
  otherPlayers,
  functionOpen,
  fights,
  fairyBook,
  explore,
  bigWorld,
  sideModes,
  idle,
  boom,
  beast,
  trade,
  expedition,
  ancientTomb,
  petTower,
  materials,
  rankings,
  chapterBoxes,
  privileges,
  guildMembership,
  guildMine,
  mirage,
  development,
];
