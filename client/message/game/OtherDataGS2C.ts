import {
  ARRAY,
  CLASS,
  fields,
  FLOAT64,
  MessageBase,
  OBJECT,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { AntiqueUserData } from "../vq/VQAntiqueMsg";
import { HorcruxUserData } from "../vq/VQHorcruxMsg";
import { dogzMsg } from "../vq/VQLooksMsg";
import { FriendshipLedgerData, VQ_PartnerData } from "../vq/VQPartnerMsg";
import { BaseUserData1 } from "./BaseUserData";
import { CollectionDeckData } from "./CollectionMsg";
import { LingBaoBattleData } from "./LingBaoMsg";
import { OneArtifactData } from "./OneArtifactData";
import { PropGS2C } from "./PropGS2C";
import { UserRoleTalentData } from "./RoleTalentMsg";
import { SkillMSG } from "./SkillMSG";
import { UserDeputyDataGS2C } from "./UserDeputyData";
import { UserEquipData } from "./UserEquipMsg";
import { UserPetTalenData } from "./userPetTalenMsg";

/** What views, fights and power need of any player, oneself or another. */
export class SharedUserData extends BaseUserData1 {
  static override DES = fields(() => [
    ["ID", UINT32],
    ["shipGrade", UINT16],
    ["combatPower", FLOAT64],
    ["job", UINT32],
    ["jobW", UINT32],
    ["jobT", UINT32],
    ["roleType", UINT8],
    ["skinCloth", UINT32],
    ["skinWeapon", UINT32],
    ["skinWing", UINT32],
    ["skinTent", UINT32],
    ["skinMedal", ARRAY, [UINT32]],
    ["skin2Weapon", UINT32],
    ["shipLvArr", ARRAY, [UINT16]],
    ["shipLvSuit", UINT16],
    ["propFight", CLASS, PropGS2C],
    ["propFight1", OBJECT, { type: FLOAT64 }],
    ["propArr", OBJECT, { type: STRING }],
    ["skillArr", ARRAY, [CLASS, SkillMSG]],
    ["equipSkillArr", ARRAY, [UINT32]],
    ["artifactSkillArr", ARRAY, [CLASS, SkillMSG]],
    ["artifactFightArr", ARRAY, [CLASS, OneArtifactData]],
    ["artifactFightSkillArr", ARRAY, [UINT32]],
    ["equipData", CLASS, UserEquipData],
    ["deputyData", CLASS, UserDeputyDataGS2C],
    ["userPetTaletData", CLASS, UserPetTalenData],
    ["vq_antique", CLASS, AntiqueUserData],
    ["lingbaobattleData", CLASS, LingBaoBattleData],
    ["collectionDeckData", CLASS, CollectionDeckData],
    ["userRoleTalentData", CLASS, UserRoleTalentData],
    ["vq_horcruxData", CLASS, HorcruxUserData],
    ["dogzMsg", CLASS, dogzMsg],
    ["vq_partner", CLASS, VQ_PartnerData],
    ["flData", CLASS, FriendshipLedgerData],
    ...BaseUserData1.DES,
  ]);

  ID = 0; // the number shown to players
  shipGrade = 1; // role level
  combatPower = 0;
  job = 0; // the hero's look
  jobW = 0; // the weapon's
  jobT = 0; // the tent's
  roleType = 0; // the element of the role talents, 0 before the choice
  skinCloth = 0;
  skinWeapon = 0;
  skinWing = 0;
  skinTent = 0;
  skinMedal: number[] = [];
  skin2Weapon = 0; // the look of the equipped weapon, shown when no weapon fashion is worn
  shipLvArr: number[] = []; // cultivation levels, by stage
  shipLvSuit = 0;
  propFight = new PropGS2C();
  /** The attributes from which power and the pets' attributes are worked out. */
  propFight1: Record<string, number> = {};
  propArr: Record<string, string> = {}; // by `GrowthLine`: the JSON text of its attribute pairs
  skillArr: SkillMSG[] = [];
  equipSkillArr: number[] = [];
  artifactSkillArr: SkillMSG[] = [];
  artifactFightArr: OneArtifactData[] = []; // the first is in use
  artifactFightSkillArr: number[] = [];
  equipData = new UserEquipData();
  deputyData = new UserDeputyDataGS2C();
  userPetTaletData = new UserPetTalenData();
  vq_antique = new AntiqueUserData();
  lingbaobattleData = new LingBaoBattleData();
  collectionDeckData = new CollectionDeckData();
  userRoleTalentData = new UserRoleTalentData();
  vq_horcruxData = new HorcruxUserData();
  dogzMsg = new dogzMsg();
  vq_partner = new VQ_PartnerData();
  flData = new FriendshipLedgerData();
}

/** Another player. */
export class OtherDataGS2C extends SharedUserData {
  /** Gives another player the shape of the player record. Old `propArr` keys stay in `dest`. */
  static copyTo(other: object, dest: SharedUserData | null | undefined): void {
    if (dest) keepingOldProps(dest, () => dest.copydata(other));
  }

  /** Takes only the fields that this record has, so the source may be a whole player record. */
  override copydata(obj: object | null | undefined): this {
    if (!obj) return this;
    const shared = Object.fromEntries(Object.entries(obj).filter(([name]) => name in this));
    keepingOldProps(this, () => super.copydata(shared));
    return this;
  }
}

export class GetOtherDataC2GS extends MessageBase {
  static override DES = fields(() => [
    ["usernameArr", ARRAY, [STRING]],
    ["z7z8Str", STRING],
  ]);

  usernameArr!: string[];
  z7z8Str = ""; // comes back in the answer
}

export class GetOtherDataGS2C extends MessageBase {
  static override DES = fields(() => [
    ["otherDataArr", ARRAY, [CLASS, OtherDataGS2C]],
    ["z7z8Str", STRING],
  ]);
  static override RENEWED = ["otherDataArr"];

  otherDataArr: OtherDataGS2C[] = [];
  z7z8Str = "";
}

function keepingOldProps({ propArr }: SharedUserData, copy: () => void): void {
  const old = { ...propArr };
  copy();
  Object.assign(propArr, { ...old, ...propArr });
}
