/** `VQPartnerInteractActive.type`: what the dog waits for at home. */
export enum DogEventEm {
  Find = 1,
  Stroke = 2,
  Furniture = 3,
  Present = 4,
}

/** `VQPartnerInteract.type`: on what occasion he says something. */
export enum DogTalkEm {
  Stroked = 1,
  Lifted = 2,
  PutDown = 3,
  Hungry = 4,
  Bored = 5,
  Ill = 6,
  Guest = 7,
  Bathed = 8,
}

/** What a visitor has done to him. */
export enum DogVisitEm {
  Praised = 1,
  Stroked = 2,
  Fed = 3,
}

/** What `piSatietyFood` does. */
export enum DogFoodAction {
  /** Also cures him. */
  Feed = 1,
  Revive = 2,
  /** Claims the gift for so many feedings. */
  Gift = 3,
  /** Collects the intimacy that has grown. */
  Intimacy = 4,
}

/** What `piHomeActive` does. */
export enum DogHomeAction {
  /** Asks for new events. */
  Events = 1,
  /** Plays one: its row x 100 + its index. */
  Play = 2,
  UnlockFurniture = 3,
  Splendour = 4,
  PlaceFurniture = 5,
}

/** What `piDiary` does with a page. */
export enum DogDiaryAction {
  Write = 1,
  Keep = 2,
  /** Claims its reward: the entry x 100 + its index. */
  Claim = 3,
}

/** What `piInit` does. */
export enum DogInitAction {
  /** Opens his home. */
  MoveIn = 1,
  /** Renews his record. */
  Renew = 2,
}

/** What `piTurntable` does with the wheel. */
export enum DogWheelAction {
  Turn = 1,
  /** Claims a milestone. */
  Claim = 2,
}

/** Where another player's dog is asked for, or fed. */
export enum PartnerDataSource {
  Friends = 0,
  Home = 1,
  PlayerCard = 2,
  Chat = 3,
  Diary = 4,
}

/** What `piSatietyLv` does. */
export enum DogIntimacyAction {
  LevelUp = 1,
}

/** Where `partnerShare` shows a dog. */
export enum DogShareChannel {
  World = 1,
  Guild = 2,
}
