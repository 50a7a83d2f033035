import type { ItemLook } from "../../../art/things";
import {
  VQAntiqueTbl,
  VQArtifactTbl,
  VQCollectibleTbl,
  VQHQ2Tbl,
  VQLingBaoTbl,
  VQPetEquipmentTbl,
  VQSkinTbl,
} from "../tbl";
import { type Address, parseAddress } from "./address";

/** What the tables know of a name: whose skin it is, or how it is drawn as a thing. */
export interface Subject {
  skin?: Address;
  look?: ItemLook;
}

const FIGURES = /^(monster|boss|pet|person|dog)\//;

let known: { from: unknown; subjects: Map<string, Subject> } | undefined;

/** An address has only the name; that "探路葫芦" is a magic weapon stands in the tables. */
export function subjectOf(name: string): Subject {
  if (!known || known.from !== VQSkinTbl.DIC) known = { from: VQSkinTbl.DIC, subjects: gather() };
  return known.subjects.get(name) ?? {};
}

function gather(): Map<string, Subject> {
  const subjects = new Map<string, Subject>();
  const enter = (name: string | undefined, subject: Subject): void => {
    if (name) subjects.set(name, { ...subject, ...subjects.get(name) });
  };
  for (const { res } of VQSkinTbl.getAllCfg()) {
    const skin = parseAddress(res);
    if (FIGURES.test(res)) enter(skin.name, { skin });
  }
  for (const { pic } of VQAntiqueTbl.getAllCfg()) enter(pic, { look: { kind: "magicWeapon" } });
  for (const { pic } of VQArtifactTbl.getAllCfg()) enter(pic, { look: { kind: "artifact" } });
  for (const { pic } of VQLingBaoTbl.getAllCfg()) enter(pic, { look: { kind: "lingbao" } });
  for (const { pic } of VQHQ2Tbl.getAllCfg()) enter(pic, { look: { kind: "soulLamp" } });
  for (const { icon } of VQPetEquipmentTbl.getAllCfg()) {
    enter(icon, { look: { kind: "petEquipment" } });
  }
  for (const { icon, shape } of VQCollectibleTbl.getAllCfg()) {
    enter(icon, { look: { cells: shape.join("x") as ItemLook["cells"] } });
  }
  return subjects;
}
