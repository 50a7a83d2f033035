/** The classes whose instances may stand in stored state, under the names that the store has for them. */
import { registerCatalogue } from "../../client/message/catalogue";
import { Game2ClientArray, MessageBase } from "../../client/message/messageBase";
import * as VQAntiqueMsg from "../../client/message/vq/VQAntiqueMsg";
import * as VQArtifactMsg from "../../client/message/vq/VQArtifactMsg";
import * as VQRareTreasureMsg from "../../client/message/vq/VQRareTreasureMsg";
import * as VQRedPacketMsg from "../../client/message/vq/VQRedPacketMsg";
import * as auctionData from "../../client/message/vq/auctionData";
import * as exchangeData from "../../client/message/vq/exchangeData";
import * as friendData from "../../client/message/vq/friendData";
import * as gambleStone from "../../client/message/vq/gambleStone";
import * as integralRank from "../../client/message/vq/integralRank";
import * as playModeData from "../../client/message/vq/playModeData";
import * as questionnaire from "../../client/message/vq/questionnaire";
import * as resourceRecovery from "../../client/message/vq/resourceRecovery";
import * as teamData from "../../client/message/vq/teamData";
import * as tournamentData from "../../client/message/vq/tournamentData";
import * as unionCompetition from "../../client/message/vq/unionCompetition";
import * as unionData from "../../client/message/vq/unionData";
import * as unionPlaces from "../../client/message/vq/unionPlaces";
import * as unionWorks from "../../client/message/vq/unionWorks";
import * as unionWorld from "../../client/message/vq/unionWorld";
import * as userInfo from "../../client/message/vq/userInfo";

/** The files of client/message with classes that travel as JSON, which the catalogue does not know. */
const JSON_FAMILIES: object[] = [
  VQAntiqueMsg,
  VQArtifactMsg,
  VQRareTreasureMsg,
  VQRedPacketMsg,
  auctionData,
  exchangeData,
  friendData,
  gambleStone,
  integralRank,
  playModeData,
  questionnaire,
  resourceRecovery,
  teamData,
  tournamentData,
  unionCompetition,
  unionData,
  unionPlaces,
  unionWorks,
  unionWorld,
  userInfo,
];

export type StoredClass = new () => object;

const classes = new Map<string, StoredClass>();
const names = new Map<unknown, string>();

/** Lets state hold instances of the class. They load as `new kind()` with the stored fields on top. */
export function storedClass(name: string, kind: StoredClass): void {
  if ((classes.get(name) ?? kind) !== kind) throw new Error(`two classes are stored as ${name}`);
  classes.set(name, kind);
  names.set(kind, name);
}

export function classNamed(name: string): StoredClass | undefined {
  return classes.get(name);
}

export function nameOfClass(kind: unknown): string | undefined {
  return names.get(kind);
}

export function registerMessageClasses(): void {
  registerCatalogue();
  [...Game2ClientArray, ...JSON_FAMILIES.flatMap(Object.values)].forEach(register);
}

/** Takes a class, or a descriptor, with all the classes that it names. */
function register(part: unknown): void {
  if (typeof part === "object" && part) Object.values(part).forEach(register);
  if (typeof part !== "function" || !part.prototype || names.has(part)) return;
  storedClass(part.name, part as StoredClass);
  if (part.prototype instanceof MessageBase) register((part as typeof MessageBase).DES.entries);
}
