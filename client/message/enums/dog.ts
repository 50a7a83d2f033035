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
