-- What those who make the game have written in place of what its files say.
CREATE TABLE document (
    collection    text NOT NULL,
    name          text NOT NULL,
    content       text NOT NULL,
    PRIMARY KEY (collection, name)
);
