/** Layers of views; the numbers also serve as sorting orders under the root. */
export enum UILayerType {
  Normal = 0,
  Second = 1000,
  PopUp = 2000,
  Hourse = 3000,
  Max = 4000,
}

/** Popups that wait in a queue; the number is the priority. */
export enum PopupType {
  VQIdleReward = 0,
  Settlement = 1,
  ActivityPush = 2,
  VQHeadTitle = 3,
  VQSlotExploreView = 5,
  VQDialog = 6,
  VQHookRewardUp = 7,
  VQGetFuyuan = 8,
  VQGetPet = 9,
  VQGetArtifact = 10,
  CollectionGetNew = 11,
  VQGetLingBao = 12,
  VQGetFunc = 13,
  VQFunctionOpen = 14,
  VQRoleLvUp = 15,
  VQGuildMiragePreView = 20,
  VQGuildGVGPreView = 21,
  Dialog2 = 27,
  VQOldBook = 28,
  VQPlayerLevelGift = 29,
  VQFirstRecharge = 30,
  AccountDeletion = 31,
}

/** Pages of the main screen's bottom bar; `VQGamePanel.mainv` holds a member's name. */
export enum MainBottomBtnEm {
  None = 0,
  TanBao = 1,
  Campsite = 2,
  Guild = 3,
  Play = 4,
}
