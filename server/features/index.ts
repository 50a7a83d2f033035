import type { GameServer } from "../GameServer";
import { residents } from "../residents";
import { dialogs } from "./dialogs";
import { days } from "./days";
import { playerRecord } from "./playerRecord";
import { customData } from "./customData";
import { names } from "./names";
import { tasks } from "./tasks";
import { shops } from "./shops";
import { equipment } from "./equipment";
import { development } from "./development";
import { fights } from "./fights";
import { functionOpen } from "./functionOpen";
import { items } from "./items";
import { otherPlayers } from "./otherPlayers";
import { beast } from "./beast";
import { trade } from "./trade";
import { explore } from "./explore";
import { expedition } from "./expedition";
import { ancientTomb } from "./ancientTomb";
import { petTower } from "./petTower";
import { chapterBoxes } from "./chapterBoxes";
import { privileges } from "./privileges";
import { guildMembership } from "./guildMembership";
import { guildMine } from "./guildMine";
import { mirage } from "./mirage";
import { login } from "./login";
import { platform } from "./platform";
import { stamina } from "./stamina";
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
  stamina,
  customData,
  names,
  dialogs,
  tasks,
  shops,
  equipment,
  items,
  otherPlayers,
  functionOpen,
  fights,
  explore,
  beast,
  trade,
  expedition,
  ancientTomb,
  petTower,
  chapterBoxes,
  privileges,
  guildMembership,
  guildMine,
  mirage,
  development,
];
