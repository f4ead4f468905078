-- The season and the day that a member's points and damage are of: in another one they count anew.
ALTER TABLE guild_member ADD COLUMN season bigint NOT NULL DEFAULT 0;
ALTER TABLE guild_member ADD COLUMN boss_day bigint NOT NULL DEFAULT 0;

ALTER TABLE guild_apply ADD COLUMN created_time bigint NOT NULL DEFAULT 0;
