/** Magic weapons, `VQAntique.type`. */
export enum AntiqueType {
  None = 0,
  Main = 1,
  Deputy = 2,
}

/** `VQAntique.sign`: what a weapon is good at. Only shown. */
export enum AntiqueSign {
  Harm = 1,
  Guard = 2,
  Speed = 3,
  Control = 4,
  Healing = 5,
  Rage = 6,
  StrikeAgain = 7,
}

export enum ArtifactType {
  Story = 1,
  Normal = 2,
  Best = 3,
}

/** `artifactIdentify` */
export enum IdentifyAction {
  Identify = 1,
  /** Once more, by a mirror. */
  Again = 2,
  Collect = 3,
  /** The player has looked at it. */
  Seen = 4,
}

/** `VQArtifactSuit.type`: what its reward is paid for. */
export enum SuitReward {
  WholeSuit = 1,
  EachPiece = 2,
}

/** Beside `All`, an artifact's region is the id of its land. */
export enum ArtifactAreaEm {
  All = 0,
}

/** What the JSON text of an antique message holds. */
export enum VQ_MSG_ENUM {
  VQ_AntiqueAuraEffectData = 1,
  VQ_AntiqueAuraData = 2,
}

export enum FashionPartType {
  CLOTHES = 1,
  WEAPON = 2,
  WING = 3,
  TENT = 4,
  MEDAL = 5,
}

export enum FashionPropType {
  Hero = 1,
  Weapon = 2,
  Tent = 3,
}

export enum CollectionPreset {
  Preset1 = 1,
  Preset2 = 2,
  Preset3 = 3,
}

export enum GemOpType {
  PutOn = 1,
  PutOff = 2,
  Replace = 3,
}

/** `VQHorcrux2.type`: ice, fire and wind, in another order than `UnitType`. */
export enum HorcruxColor {
  Blue = 1,
  Red = 2,
  Green = 3,
}

export enum TitleType {
  GeneralTitle = 1,
  PlayerLvTitle = 2,
}

/** `VQHeadTitle.type` */
export enum HeadTitleType {
  Activity = 1,
  Rank = 2,
  Achievement = 3,
}

/** Modules whose power is shown on its own. */
export enum FuncModuleEnum {
  Equip = 1,
  Soul = 2,
  Collection = 3,
  LingBao = 4,
}

/** Keys of the player's `propArr`: the sources of his attributes. */
export enum GrowthLine {
  Level = 1,
  Equip = 2,
  EquipRefine = 3,
  EquipSuit = 4,
  Gem = 5,
  KeYin = 6, // engravings
  Cultivation = 7,
  Antique = 8, // magic weapons
  Artifact = 9,
  Collection = 10,
  CollectionTalent = 11,
  LingBao = 12,
  LingBaoAtlas = 13,
  Horcrux = 14, // soul lamps
  HorcruxPlate = 15,
  HorcruxFire = 16,
  Fashion = 17,
  Title = 18,
  Fate = 19,
  Talent = 20,
  Dog = 21,
  Partner = 22,
  MythicalAnimal = 23,
  Guild = 24,
  Season = 25,
  PetBond = 26,
  FairyBook = 27,
  Loong = 28,
}

/** The growth lines that add up to a module's power. */
export const MODULE_GROWTH_LINES: Readonly<Record<FuncModuleEnum, readonly GrowthLine[]>> = {
  [FuncModuleEnum.Equip]: [
    GrowthLine.Equip,
    GrowthLine.EquipRefine,
    GrowthLine.EquipSuit,
    GrowthLine.Gem,
    GrowthLine.KeYin,
  ],
  [FuncModuleEnum.Soul]: [GrowthLine.Horcrux, GrowthLine.HorcruxPlate, GrowthLine.HorcruxFire],
  [FuncModuleEnum.Collection]: [GrowthLine.Collection, GrowthLine.CollectionTalent],
  [FuncModuleEnum.LingBao]: [GrowthLine.LingBao, GrowthLine.LingBaoAtlas],
};

/** What `horcrux2` does with a plate of soul stones. */
export enum SoulPlateAction {
  Set = 1,
  TakeOff = 2,
  /** It keeps its stones. */
  Raise = 3,
}

/** What `horcrux5` does. */
export enum SummonAction {
  Summon = 1,
  TakeBubble = 2,
}

/** What `horcrux7` asks about the stages of a soul lamp. */
export enum SoulStageAction {
  /** Who has reached them. */
  Look = 1,
  /** Claims the reward of one's own. */
  Own = 3,
  /** Claims that of the first ten. */
  TopTen = 4,
  AllServer = 5,
}

/** What `roleTalentType` does with the hero's element. */
export enum TalentAction {
  Choose = 1,
  Switch = 2,
  /** Clears the branches. */
  Reset = 3,
}

/** What `trial_get` claims of the titles' trial. */
export enum TrialClaim {
  Task = 1,
  Level = 2,
  Final = 3,
}
