/** The keys of the data centre's blackboard. Events are named after them. */
export enum enumBlackboard {
  GuideState = "GuideState",
  FightReadyState = "FightReadyState",
  FightState = "FightState",
  StoryState = "StoryState",
  ArenaShopReadState = "ArenaShopReadState",
  ArenaCrossShopReadState = "ArenaCrossShopReadState",
  GuildShopReadState = "GuildShopReadState",
}
