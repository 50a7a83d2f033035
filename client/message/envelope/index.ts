export * from "./envelopes";
export * from "./ProtoMessage";
export * from "./recordText";
