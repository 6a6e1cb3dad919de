// How often and when a user has done certain things.

import * as Proto from "#base/proto/proto.ts";

/**
 * An enum with a single value. Requests still take it as a list, so more values can be added
 * without changing the shape of those messages.
 */
export const ActionHistoryComponentUtil = Proto.createEnumUtil(1, { offset: 1 });
export type ActionHistoryComponent = Proto.Infer<typeof ActionHistoryComponentUtil>;

/**
 * UserActionTypeUtil is a const declared further down, so this function must not run until the
 * whole module has been evaluated. Reading the enum outside the function, at this point, would
 * throw a ReferenceError. The count is required but both times are optional, so a reader can't
 * rely on a date even when the count is above zero.
 */
export const ActionHistory = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, UserActionTypeUtil),
  count: Proto.requiredInt64(2),
  createdAt: Proto.optionalInt64(3),
  updatedAt: Proto.optionalInt64(4),
}));
export type ActionHistory = Proto.Infer<typeof ActionHistory>;

/**
 * Has the same fields and numbers as ActionHistory, but its type comes from a different enum. The
 * same number can stand for different actions in the two, so the messages must be kept apart when
 * decoding.
 */
export const UserBrandActionHistory = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, UserBrandActionTypeUtil),
  count: Proto.requiredInt64(2),
  createdAt: Proto.optionalInt64(3),
  updatedAt: Proto.optionalInt64(4),
}));
export type UserBrandActionHistory = Proto.Infer<typeof UserBrandActionHistory>;

/**
 * Names one dynamic type together with the tags wanted for it. It serves both to query and to
 * record, and it holds no counts. The tag list may be empty, and the schema doesn't rule out
 * repeated tags.
 */
export const DynamicActionTags = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, DynamicActionTypeUtil),
  tags: Proto.repeatedString(2),
}));
export type DynamicActionTags = Proto.Infer<typeof DynamicActionTags>;

/**
 * Counts are kept for each tag, not for the type as a whole, so a total has to be summed over the
 * list. With tags counted 2 and 3, for example, the total is 5. DynamicActionTagCount is declared
 * below, which works because the function is evaluated later.
 */
export const DynamicActionHistory = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, DynamicActionTypeUtil),
  counts: Proto.repeatedObject(2, DynamicActionTagCount),
}));
export type DynamicActionHistory = Proto.Infer<typeof DynamicActionHistory>;

/**
 * Like ActionHistory, but identified by a free string instead of an enum value, since tags are not
 * a fixed set. Here too the times may be absent while the count is not.
 */
export const DynamicActionTagCount = Proto.createMessage(() => ({
  tag: Proto.requiredString(1),
  count: Proto.requiredInt64(2),
  createdAt: Proto.optionalInt64(3),
  updatedAt: Proto.optionalInt64(4),
}));
export type DynamicActionTagCount = Proto.Infer<typeof DynamicActionTagCount>;

/**
 * The fields are not listed in number order: brand is 4 and stands before types, which is 2. The
 * number is what identifies a field, so lines can be moved but not renumbered. The schema doesn't
 * tie brand to userBrandTypes, so it accepts either one without the other.
 */
export const GetActionHistoriesRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  brand: Proto.optionalString(4),
  types: Proto.repeatedStringEnum(2, UserActionTypeUtil),
  userBrandTypes: Proto.repeatedStringEnum(5, UserBrandActionTypeUtil),
  components: Proto.repeatedStringEnum(3, ActionHistoryComponentUtil),
}));
export type GetActionHistoriesRequest = Proto.Infer<typeof GetActionHistoriesRequest>;

/**
 * Plain user actions and actions within a brand come back in separate maps, because their types
 * belong to different enums. Each value also holds its own type, so it can still be identified
 * once taken out of the map.
 */
export const GetActionHistoriesResponse = Proto.createMessage(() => ({
  actions: Proto.stringObjectMap(1, ActionHistory),
  userBrandActions: Proto.stringObjectMap(2, UserBrandActionHistory),
}));
export type GetActionHistoriesResponse = Proto.Infer<typeof GetActionHistoriesResponse>;

/**
 * Has no brand field. Each entry of types pairs a dynamic type with its tags, so one request can
 * ask for different tags under different types.
 */
export const GetDynamicActionHistoriesRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  types: Proto.repeatedObject(2, DynamicActionTags),
  components: Proto.repeatedStringEnum(3, ActionHistoryComponentUtil),
}));
export type GetDynamicActionHistoriesRequest = Proto.Infer<typeof GetDynamicActionHistoriesRequest>;

/**
 * One map is enough here, since there is only one enum of dynamic types. The counts for each tag
 * lie one level deeper, inside DynamicActionHistory.
 */
export const GetDynamicActionHistoriesResponse = Proto.createMessage(() => ({
  actions: Proto.stringObjectMap(1, DynamicActionHistory),
}));
export type GetDynamicActionHistoriesResponse = Proto.Infer<typeof GetDynamicActionHistoriesResponse>;

/**
 * The numbers differ from GetActionHistoriesRequest: brand is 3 here and 4 there, and
 * userBrandTypes is 4 here and 5 there. Fields must be copied by name, never by number. The lists
 * hold only types, with no count or time, so a caller can't state when an action took place.
 */
export const RecordActionsRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  brand: Proto.optionalString(3),
  types: Proto.repeatedStringEnum(2, UserActionTypeUtil),
  userBrandTypes: Proto.repeatedStringEnum(4, UserBrandActionTypeUtil),
}));
export type RecordActionsRequest = Proto.Infer<typeof RecordActionsRequest>;

export const RecordActionsResponse = Proto.createMessage(() => ({}));
export type RecordActionsResponse = Proto.Infer<typeof RecordActionsResponse>;

/**
 * Takes the same DynamicActionTags objects as the query, so a caller can record and later look up
 * the same types and tags with one value.
 */
export const RecordDynamicActionsRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  types: Proto.repeatedObject(2, DynamicActionTags),
}));
export type RecordDynamicActionsRequest = Proto.Infer<typeof RecordDynamicActionsRequest>;

export const RecordDynamicActionsResponse = Proto.createMessage(() => ({}));
export type RecordDynamicActionsResponse = Proto.Infer<typeof RecordDynamicActionsResponse>;

/**
 * Unlike ActionHistory, this has no count, and both times are required, so the sender must supply
 * them. It also names its user, which moves type to number 2.
 */
export const UserActionRecord = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  type: Proto.requiredStringEnum(2, UserActionTypeUtil),
  createdAt: Proto.requiredInt64(3),
  updatedAt: Proto.requiredInt64(4),
}));
export type UserActionRecord = Proto.Infer<typeof UserActionRecord>;

/**
 * There is no user at this level because each record carries its own, so one request may hold
 * records of several users. The list may also be empty.
 */
export const StoreActionRecordsRequest = Proto.createMessage(() => ({
  actions: Proto.repeatedObject(1, UserActionRecord),
}));
export type StoreActionRecordsRequest = Proto.Infer<typeof StoreActionRecordsRequest>;

export const StoreActionRecordsResponse = Proto.createMessage(() => ({}));
export type StoreActionRecordsResponse = Proto.Infer<typeof StoreActionRecordsResponse>;

/**
 * The field numbers are spelled out because they are neither ordered nor free of gaps: the list
 * starts 710, 711, 1, 2, 3, 52 and reaches 1231 with far fewer entries. A new value needs a number
 * that is not yet in the list. The order matters as well, since each number belongs to the value
 * at its place, so sorting the list would give existing values other numbers. The first argument
 * is the number of values and has to grow with the list.
 */
export const UserActionTypeUtil = Proto.createEnumUtil(777, {
  numbers: [
    710, 711, 1, 2, 3, 52, 4, 5, 91, 541, 1023, 97, 360, 646, 73, 880, 6, 7, 8, 961, 1055, 9, 10, 11, 12, 14,
    17, 18, 24, 977, 1064, 25, 35, 36, 1044, 860, 768, 836, 837, 522, 39, 185, 260, 928, 929, 824, 42, 43, 44,
    45, 46, 47, 48, 49, 50, 53, 420, 54, 507, 508, 509, 402, 666, 403, 407, 408, 409, 410, 411, 412, 413, 62,
    58, 399, 59, 318, 492, 1082, 221, 256, 570, 61, 620, 644, 624, 1004, 1012, 147, 638, 473, 68, 69, 70, 71,
    77, 331, 432, 78, 80, 112, 113, 173, 86, 756, 770, 84, 106, 114, 81, 83, 237, 243, 489, 491, 561, 506,
    747, 840, 870, 516, 85, 87, 202, 88, 89, 90, 93, 308, 314, 184, 94, 95, 354, 104, 105, 107, 706, 728,
    1016, 108, 109, 111, 633, 115, 116, 117, 118, 119, 120, 121, 122, 749, 132, 807, 808, 844, 123, 142, 773,
    124, 125, 126, 1034, 1046, 1049, 1059, 1050, 129, 130, 133, 134, 135, 137, 138, 140, 141, 143, 400, 1047,
    1076, 1078, 588, 834, 596, 145, 729, 450, 602, 187, 764, 941, 148, 358, 759, 149, 159, 160, 161, 162, 465,
    315, 165, 281, 259, 169, 174, 175, 1119, 176, 179, 181, 405, 182, 733, 188, 566, 567, 189, 190, 191, 852,
    193, 194, 195, 196, 198, 199, 200, 612, 647, 818, 826, 765, 766, 651, 204, 205, 207, 208, 209, 236, 210,
    372, 995, 211, 215, 216, 342, 220, 222, 223, 224, 234, 235, 239, 240, 241, 242, 301, 750, 751, 841, 842,
    244, 557, 245, 246, 247, 248, 249, 254, 257, 258, 590, 1121, 255, 261, 262, 263, 264, 265, 266, 267, 1015,
    269, 337, 271, 272, 469, 280, 320, 321, 341, 611, 349, 603, 311, 495, 312, 316, 317, 332, 903, 823, 366,
    334, 335, 336, 340, 368, 1035, 345, 498, 502, 346, 347, 348, 355, 356, 357, 362, 363, 549, 379, 380, 391,
    392, 393, 394, 395, 396, 397, 398, 401, 435, 526, 414, 415, 601, 514, 419, 422, 426, 440, 454, 455, 447,
    527, 528, 448, 449, 451, 456, 518, 967, 461, 890, 462, 467, 468, 474, 503, 969, 519, 573, 576, 546, 627,
    631, 600, 652, 616, 687, 688, 889, 1018, 1014, 490, 654, 954, 960, 1019, 1022, 1030, 1058, 1052, 1031,
    1053, 1056, 1126, 1127, 1128, 1107, 691, 916, 1096, 694, 500, 515, 533, 534, 535, 536, 543, 762, 781, 791,
    845, 825, 867, 913, 1036, 1120, 537, 538, 539, 540, 542, 763, 548, 562, 563, 965, 564, 569, 579, 571, 677,
    572, 581, 574, 575, 580, 810, 811, 582, 583, 586, 587, 597, 589, 591, 592, 594, 614, 609, 610, 1144, 662,
    663, 859, 868, 878, 1083, 1145, 1146, 1147, 1198, 1203, 619, 1065, 1066, 625, 628, 629, 635, 636, 645,
    649, 653, 655, 658, 753, 721, 862, 659, 774, 815, 685, 695, 661, 667, 668, 669, 673, 674, 675, 696, 678,
    679, 680, 682, 684, 686, 758, 709, 887, 888, 713, 703, 717, 698, 699, 704, 707, 714, 715, 725, 726, 732,
    730, 1067, 901, 736, 1113, 746, 737, 738, 742, 744, 745, 884, 754, 777, 784, 786, 787, 788, 899, 866, 793,
    795, 805, 806, 799, 800, 801, 802, 803, 804, 813, 829, 830, 835, 846, 848, 853, 881, 885, 863, 865, 869,
    873, 908, 1010, 1027, 909, 910, 874, 876, 1075, 886, 879, 924, 883, 892, 895, 896, 906, 907, 898, 902,
    904, 905, 914, 918, 919, 939, 921, 932, 923, 942, 943, 926, 927, 930, 931, 936, 938, 940, 945, 1020, 1087,
    1025, 1037, 1038, 1092, 1170, 951, 952, 955, 956, 957, 1108, 1118, 1109, 1129, 958, 1005, 966, 1040, 1041,
    1042, 964, 971, 968, 978, 979, 983, 984, 985, 987, 988, 996, 1017, 997, 998, 999, 989, 990, 991, 992,
    1099, 994, 1000, 1002, 1003, 1009, 1011, 1013, 1026, 1028, 1029, 1068, 1228, 1032, 1097, 1222, 1033, 1039,
    1043, 1045, 1073, 1048, 1141, 1057, 1061, 1062, 1063, 1069, 1074, 1077, 1080, 1081, 1084, 1085, 1086,
    1112, 1088, 1089, 1090, 1098, 1091, 1093, 1094, 1095, 1100, 1101, 1195, 1102, 1110, 1114, 1001, 1106,
    1103, 1105, 1115, 1116, 1117, 1130, 1131, 1132, 1133, 1134, 1135, 1136, 1137, 1138, 1224, 1225, 1139,
    1142, 1143, 1148, 1149, 1150, 1151, 1152, 1153, 1154, 1155, 1156, 1157, 1158, 1159, 1160, 1161, 1162,
    1164, 1165, 1166, 1167, 1168, 1169, 1171, 1172, 1173, 1174, 1175, 1176, 1177, 1178, 1179, 1180, 1181,
    1182, 1183, 1184, 1185, 1186, 1187, 1188, 1189, 1190, 1191, 1192, 1193, 1194, 1196, 1197, 1199, 1200,
    1201, 1204, 1205, 1206, 1207, 1208, 1209, 1210, 1211, 1212, 1213, 1214, 1215, 1216, 1217, 1218, 1219,
    1220, 1221, 1223, 1226, 1227, 1229, 1230, 1231,
  ],
  offset: 1,
  unproducible: [
    2, 12, 16, 84, 89, 116, 136, 138, 146, 147, 148, 149, 150, 151, 163, 164, 165, 166, 181, 186, 207, 209,
    246, 247, 248, 265, 274, 275, 277, 278, 279, 280, 294, 303, 304, 319, 320, 321, 322, 323, 324, 334, 349,
    353, 361, 367, 370, 371, 373, 374, 387, 388, 389, 393, 395, 407, 418, 420, 429, 442, 446, 463, 468, 472,
    473, 474, 488, 494, 495, 496, 500, 501, 531, 536, 541, 546, 554, 557, 558, 571, 579, 599, 601, 602, 606,
    619, 638, 645, 653, 663, 667, 677, 680, 684, 694, 702, 703, 709, 710, 715, 753, 759, 773,
  ],
});
export type UserActionType = Proto.Infer<typeof UserActionTypeUtil>;

/**
 * The first argument matches the 95 entries of numbers, and the two must change together. The
 * unproducible list doesn't use those numbers: it contains 32, 33 and 48, which don't occur in
 * numbers at all. When a value is to be added to it, don't copy the value's field number. No
 * offset is given here, unlike in the other enums of this file, so entries can't be carried over
 * between them.
 */
export const UserBrandActionTypeUtil = Proto.createEnumUtil(95, {
  numbers: [
    23, 24, 103, 105, 1, 2, 40, 13, 14, 41, 15, 76, 77, 3, 4, 6, 7, 20, 8, 9, 10, 12, 16, 17, 18, 19, 21, 31,
    73, 122, 27, 30, 94, 34, 35, 42, 43, 44, 64, 65, 66, 68, 60, 112, 113, 117, 83, 89, 87, 88, 95, 104, 107,
    106, 96, 56, 93, 61, 52, 84, 99, 53, 54, 55, 58, 59, 62, 98, 111, 67, 69, 70, 81, 82, 72, 120, 121, 119,
    125, 126, 127, 74, 75, 78, 108, 118, 109, 110, 114, 115, 116, 124, 128, 129, 130,
  ],
  unproducible: [2, 12, 13, 16, 32, 33, 42, 48, 49, 50, 77, 94],
});
export type UserBrandActionType = Proto.Infer<typeof UserBrandActionTypeUtil>;

/**
 * Holds 88 values, as many as numbers has entries, while the numbers themselves run up to 113
 * because some are skipped. The largest unproducible entry is 88, equal to the count, which fits
 * places counted from the offset of 1 rather than field numbers. For instance, 24 to 26 are
 * unproducible but are not in numbers.
 */
export const DynamicActionTypeUtil = Proto.createEnumUtil(88, {
  numbers: [
    45, 46, 1, 11, 3, 4, 52, 54, 6, 15, 33, 87, 55, 20, 49, 50, 21, 32, 7, 29, 12, 13, 14, 17, 64, 18, 53, 36,
    42, 37, 30, 31, 27, 35, 43, 44, 41, 47, 48, 58, 66, 70, 51, 59, 61, 67, 72, 63, 73, 71, 74, 85, 75, 76,
    77, 78, 79, 84, 81, 82, 83, 86, 88, 89, 90, 91, 92, 93, 94, 95, 96, 97, 98, 99, 100, 101, 102, 103, 104,
    105, 106, 109, 107, 108, 110, 111, 112, 113,
  ],
  offset: 1,
  unproducible: [2, 11, 13, 24, 25, 26, 27, 29, 44, 52, 87, 88],
});
export type DynamicActionType = Proto.Infer<typeof DynamicActionTypeUtil>;
