/** `VQNoviceGuide.guidance_type`; every number from `Other` on is the guide of one function. */
export enum GuideType {
  Novice = 1,
  Other = 2,
}

/** `VQNoviceGuide.novice_type`: what the player does in a step. */
export enum GuideStepType {
  ClickViewUI = 1,
  CollectionDeploy = 2,
  SimpleDialog = 3,
  WaitSquarePlay = 4,
}

/** First number of a guide's `trigger_value` and `skip_value`. */
export enum GuideTriggerType {
  AtOnce = 0,
  MainViewEntered = 1,
  DialogEnded = 2,
  ViewOnTop = 3,
  SquareBossBeaten = 4,
  SquareDataArrived = 5,
  BigWorldEventFinished = 6,
  FunctionOpened = 7,
  GuideStepDone = 8,
  ExploreEventCleared = 9,
  PetsInLineup = 10,
  PiecesWorn = 11,
  Title = 12,
  StrongEnough = 13,
}

/** `VQGuildGuide.guidance_type` */
export enum VQModelGuideGuildType {
  Start = 1,
  Creat = 2,
  Radar = 3,
}

/** Stored in the custom data: never renumber. */
export enum VQModelGuideType {
  NONE = 0,
  Guild = 1,
}

/** Kinds of advice on getting stronger. */
export enum VQBeStrongSubType {
  AutoTreasure = 8,
  TreasureRoom = 10,
  Bag = 22,
  TreasureEventShop = 29,
  MainTreasure = 32,
  CrackEvent = 37,
}
